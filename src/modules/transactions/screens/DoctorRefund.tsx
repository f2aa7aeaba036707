import FilterIcon from '@tabler/icons/outline/adjustments-horizontal.svg';
import { useRef, useState } from 'react';
import { StyleSheet } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Theme } from '@/components/theme/Theme';
import type { SheetRef } from '@/components/widgets/sheets/BottomSheetModalWrapper';
import { TabMenu } from '@/components/widgets/TabMenu';
import type { ScreenProps } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { FormContextProvider } from '@/modules/forms/fieldKit/contexts';
import { useForm } from '@/modules/forms/fieldKit/useForm';

import { RefundBottomSheet } from '../filters/RefundBottomSheet';
import { type HistoryTab, type ScreenFlowName, ScreenNames } from '../routeNames';
import { BillsScreen } from './bills/BillsScreen';
import { ConsultationsScreen } from './consultations/ConsultationsScreen';

const tabs = [
  { id: ScreenNames.Bills, label: 'Transactions' },
  { id: ScreenNames.Consultations, label: 'Consultations' },
];

/** The transaction history, with separate filters for bills and consultations. */
export function DoctorRefund({ route }: ScreenProps<typeof ScreenFlowName>) {
  const initialTab = tabs.find(({ id }) => id === route.params?.screen)?.id ?? ScreenNames.Bills;
  const [currentTab, setCurrentTab] = useState<HistoryTab>(initialTab);
  const billFilters = useForm();
  const consultationFilters = useForm();
  const isBillsTab = currentTab === ScreenNames.Bills;
  const { contextFormData, formActions } = isBillsTab ? billFilters : consultationFilters;
  const filterSheetRef = useRef<SheetRef>(null);

  const filterButton = (
    <Touchable aria-label="Filters" style={styles.filterButton} onPress={() => filterSheetRef.current?.present()}>
      <FilterIcon width={20} height={20} color={Theme.Colors.brand.gray900} />
    </Touchable>
  );
  return (
    <FormContextProvider formContext={contextFormData} formActions={formActions}>
      <PlainScreen
        ready
        disableScroll
        title="Transaction History"
        topBarType="default"
        headType="chevron"
        adjustRightSide={false}
        tail={filterButton}
      >
        <TabMenu menus={tabs} selectedID={currentTab} onPress={({ id }) => setCurrentTab(id)} />
        {isBillsTab ? <BillsScreen /> : <ConsultationsScreen />}
      </PlainScreen>
      <RefundBottomSheet ref={filterSheetRef} tab={currentTab} />
    </FormContextProvider>
  );
}

const styles = StyleSheet.create({ filterButton: { width: 20, height: 20 } });
