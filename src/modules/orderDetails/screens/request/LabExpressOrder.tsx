import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent, useState } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';

import { BottomBar, BottomBarHeight } from '@/components/bottom/BottomBar';
import { Button } from '@/components/buttons/Button';
import { Text } from '@/components/text/StyledText';
import { LoadingOrError } from '@/components/widgets/notes/LoadingOrError';
import { calendarDateFormat } from '@/core/dates/patterns';
import { useDebouncedValue, useHasElapsed, useTimeout } from '@/core/hooks/timers';
import { useIsFocused } from '@/core/hooks/useIsFocused';
import { logEvent } from '@/core/logging/logging';
import type { ScreenProps } from '@/core/navigation/Route';
import { useQuery } from '@/core/reading/useQuery';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { useAppSelector } from '@/core/store/useAppSelector';
import { usePatientRecord } from '@/modules/accounts/patientRecord';
import { SearchInputBar } from '@/modules/doctors/components/SearchInputBar';
import { getNextOpenDay } from '@/modules/labs/orderFields';
import { variroPartner } from '@/modules/orders/partners/constants';
import type { BranchRecord } from '@/modules/orders/partners/schemas';
import { fetchPartners, getVariroBranches } from '@/modules/orders/partners/service';
import { OrderScreenNames } from '@/modules/orders/routeNames';
import { Language } from '@/texts/Language';

import { PartnerLabLogo } from '../../blocks/logos';
import { filterFunctionFactory, LaboratoryBranch } from './LaboratoryBranch';
import { useLabRequestForm } from './useLabRequestForm';

const initialDelayMs = 550;

/** Lets the patient choose the laboratory's branch for a doctor's lab request. */
export function LabExpressOrder({ route: { params } }: ScreenProps<typeof OrderScreenNames.LabExpressOrder>) {
  const { token, uploadid } = params ?? {};
  const navigation = useNavigation();
  const patientRecord = usePatientRecord(token);
  const { form, patient } = useLabRequestForm(token, uploadid);
  const { branches, hasLoadedBranches, searchText, setSearchText } = useBranchSearch();
  const [selectedBranch, setSelectedBranch] = useState<BranchRecord>();
  const isNextScreenOpen = !useIsFocused();
  const isValidRequest = !!uploadid && !!patientRecord && !!patient;
  const canFetch = useHasElapsed(initialDelayMs, isValidRequest);
  const branchesQuery = useQuery(() => getVariroBranches(), [], { enabled: canFetch });
  // Update the stored partners, because they contain the laboratory's closing days, which the lab forms need.
  useQuery(fetchPartners, [], { enabled: canFetch });
  const logOpening = () => logEvent('Order__LabsExpress')({ overall: `_${token}__${uploadid}` });
  useTimeout(initialDelayMs, logOpening, isValidRequest);

  const closeIfInvalid = useEffectEvent(() => {
    if (!isValidRequest) navigation.goBack();
  });
  useEffect(() => closeIfInvalid(), []);

  function chooseBranch(branch: BranchRecord) {
    const appointmentDateString = getNextOpenDay().format(calendarDateFormat);
    navigation.navigate(OrderScreenNames.LabOrderResult, {
      data: { ...form, appointmentDateString, selectedBranch: { item: branch } },
    });
  }

  const bottomBar = selectedBranch && (
    <BottomBar>
      <Button
        xClass="primary"
        title="Choose Branch"
        isLoading={isNextScreenOpen}
        onPress={() => chooseBranch(selectedBranch)}
      />
    </BottomBar>
  );
  return (
    <PlainScreen
      headType="back"
      title="Choose Ve-Vuvuziziz Branch"
      topBarType="default"
      disableScroll
      lastComponent={bottomBar}
    >
      <FlatList
        role="radiogroup"
        aria-label="Branches"
        data={branches}
        keyExtractor={({ branchCode }, index) => branchCode ?? String(index)}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={styles.list}
        renderItem={({ item }) => (
          <LaboratoryBranch
            item={item}
            selected={!!selectedBranch && item.branchCode === selectedBranch.branchCode}
            onPress={setSelectedBranch}
          />
        )}
        ListEmptyComponent={
          hasLoadedBranches ? undefined : (
            <LoadingOrError
              contentName="The branches"
              hasFailed={branchesQuery.hasFailed}
              onRetry={branchesQuery.refresh}
            />
          )
        }
        ListHeaderComponent={
          <View style={styles.header}>
            <Text xClass="textCenter">By redeeming this coupon, you agree to send your details to</Text>
            <PartnerLabLogo />
            <SearchInputBar placeholder={Language.get('txt029')} value={searchText} onChangeText={setSearchText} />
          </View>
        }
      />
    </PlainScreen>
  );
}

function useBranchSearch() {
  const storedBranches = useAppSelector((state) => state.Partner.partnersBranches[variroPartner]);
  const allBranches = storedBranches ?? [];
  const [searchText, setSearchText] = useState('');
  const debouncedSearchText = useDebouncedValue(searchText, 500);
  // Until the first pause in typing, there are no results.
  const searchResults = debouncedSearchText ? allBranches.filter(filterFunctionFactory(debouncedSearchText)) : [];
  const branches = searchText ? searchResults : allBranches;
  return { branches, hasLoadedBranches: !!storedBranches, searchText, setSearchText };
}

const styles = StyleSheet.create({
  list: { paddingBottom: BottomBarHeight },
  header: { gap: 15, padding: 20, paddingBottom: 10 },
});
