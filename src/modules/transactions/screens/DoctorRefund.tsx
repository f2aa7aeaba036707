import Filter from '@tabler/icons/outline/adjustments-horizontal.svg';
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

/** The transaction history. Each of its tabs has filters of its own. */
export function DoctorRefund({ route }: ScreenProps<typeof ScreenFlowName>) {
  const [tab, setTab] = useState<HistoryTab>(
    tabs.find(({ id }) => id === route.params?.screen)?.id ?? ScreenNames.Bills,
  );
  const forms = { [ScreenNames.Bills]: useForm(), [ScreenNames.Consultations]: useForm() };
  const { contextFormData, formActions } = forms[tab];
  const sheet = useRef<SheetRef>(null);

  const filterButton = (
    <Touchable aria-label="Filters" style={styles.filter} onPress={() => sheet.current?.present()}>
      <Filter width={20} height={20} color={Theme.Colors.brand.gray900} />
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
        <TabMenu menus={tabs} selectedID={tab} onPress={({ id }) => setTab(id)} />
        {tab === ScreenNames.Bills ? <BillsScreen /> : <ConsultationsScreen />}
      </PlainScreen>
      <RefundBottomSheet ref={sheet} tab={tab} />
    </FormContextProvider>
  );
}

const styles = StyleSheet.create({ filter: { width: 20, height: 20 } });
