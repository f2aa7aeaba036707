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
import { useRead } from '@/core/reading/useRead';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { useAppSelector } from '@/core/store/useAppSelector';
import { SearchInputBar } from '@/modules/doctors/components/SearchInputBar';
import { getNextOpenDay } from '@/modules/labs/orderBodies';
import { variroPartner } from '@/modules/orders/partners/constants';
import type { BranchRecord } from '@/modules/orders/partners/schemas';
import { fetchPartners, getVariroBranches } from '@/modules/orders/partners/service';
import { OrderScreenNames } from '@/modules/orders/routeNames';
import { Language } from '@/texts/Language';

import { PartnerLabLogo } from '../../blocks/logos';
import { filterFunctionFactory, LaboratoryBranch } from './LaboratoryBranch';
import { useRequester } from './useRequester';

/** The choice of the branch at which a doctor's lab request is redeemed. */
export function LabExpressOrder({ route: { params } }: ScreenProps<typeof OrderScreenNames.LabExpressOrder>) {
  const { token, uploadid } = params ?? {};
  const navigation = useNavigation();
  const { form, tokenObject, patient } = useRequester(token, uploadid);
  const { branches, isKnown, searchString, searchFieldUpdate } = useBranchSearch();
  const [selectedItem, itemSelect] = useState<BranchRecord>();
  const sending = !useIsFocused();
  const isRequest = !!uploadid && !!tokenObject && !!patient;
  const isDue = useHasElapsed(550, isRequest);
  const { hasFailed, refresh } = useRead(() => getVariroBranches(), [], { enabled: isDue });
  // For the days on which the laboratory is closed.
  useRead(fetchPartners, [], { enabled: isDue });
  useTimeout(550, () => logEvent('Order__LabsExpress')({ overall: `_${token}__${uploadid}` }), isRequest);

  const open = useEffectEvent(() => isRequest || navigation.goBack());
  useEffect(() => void open(), []);

  const redeemCoupon = (item: BranchRecord) =>
    navigation.navigate(OrderScreenNames.LabOrderResult, {
      data: { ...form, appointmentDateString: getNextOpenDay().format(calendarDateFormat), selectedBranch: { item } },
    });

  const bottom = selectedItem && (
    <BottomBar>
      <Button xClass="primary" title="Choose Branch" isLoading={sending} onPress={() => redeemCoupon(selectedItem)} />
    </BottomBar>
  );
  return (
    <PlainScreen
      headType="back"
      title="Choose Ve-Vuvuziziz Branch"
      topBarType="default"
      disableScroll
      lastComponent={bottom}
    >
      <FlatList
        role="radiogroup"
        aria-label="Branches"
        data={branches}
        keyExtractor={({ branchCode }, place) => branchCode ?? String(place)}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={styles.list}
        renderItem={({ item }) => (
          <LaboratoryBranch
            item={item}
            selected={!!selectedItem && item.branchCode === selectedItem.branchCode}
            onPress={itemSelect}
          />
        )}
        ListEmptyComponent={
          isKnown ? undefined : <LoadingOrError contentName="The branches" hasFailed={hasFailed} onRetry={refresh} />
        }
        ListHeaderComponent={
          <View style={styles.header}>
            <Text xClass="textCenter">By redeeming this coupon, you agree to send your details to</Text>
            <PartnerLabLogo />
            <SearchInputBar
              placeholder={Language.get('txt029')}
              value={searchString}
              onChangeText={searchFieldUpdate}
            />
          </View>
        }
      />
    </PlainScreen>
  );
}

function useBranchSearch() {
  const stored = useAppSelector((state) => state.Partner.partnersBranches[variroPartner]);
  const all = stored ?? [];
  const [searchString, searchFieldUpdate] = useState('');
  const settled = useDebouncedValue(searchString, 500);
  const found = settled ? all.filter(filterFunctionFactory(settled)) : [];
  return { branches: searchString ? found : all, isKnown: !!stored, searchString, searchFieldUpdate };
}

const styles = StyleSheet.create({
  list: { paddingBottom: BottomBarHeight },
  header: { gap: 15, padding: 20, paddingBottom: 10 },
});
