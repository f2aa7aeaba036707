import { useEffect, useState } from 'react';
import { FlatList, StyleSheet } from 'react-native';
import { shallowEqual } from 'react-redux';

import { LoadingOrError } from '@/components/widgets/notes/LoadingOrError';
import { useIsFocused } from '@/core/hooks/useIsFocused';
import { useAppSelector } from '@/core/store/useAppSelector';
import { MessagesData } from '@/modules/messaging/provider/MessagesData';
import { useManualRefresh } from '@/modules/messaging/provider/useManualRefresh';
import { RefreshControl } from '@/platform/views/RefreshControl';

import { useBillPayment } from '../../components/useBillPayment';
import { useFilter } from '../../filters/useFilter';
import { EmptyHistory } from '../EmptyHistory';
import { createBillList, type ListedBill, selectBillListData } from './billList';
import { RefundBillItem } from './RefundBillItem';

const listDebounceMs = 500;

/** Returns the bills that match the filters, or `undefined` until the first bills have been fetched. */
function useBillList() {
  const billListData = useAppSelector(selectBillListData, shallowEqual);
  const [billStatuses] = useFilter('billStatus');
  const [dateFilter] = useFilter('date');
  const [doctorIDs] = useFilter('doctors');
  const [bills, setBills] = useState<ListedBill[]>();
  useEffect(() => {
    const updateBills = () => {
      const areBillsFetched = !!billListData.bills;
      const filters = { billStatus: billStatuses, date: dateFilter, doctors: doctorIDs };
      setBills(areBillsFetched ? createBillList(billListData, filters) : undefined);
    };
    // After several quick changes of the filters or bills, update the list only once.
    const debounceTimer = setTimeout(updateBills, listDebounceMs);
    return () => clearTimeout(debounceTimer);
  }, [billListData, billStatuses, dateFilter, doctorIDs]);
  return bills;
}

export function BillsScreen() {
  const bills = useBillList();
  const billPayment = useBillPayment();
  const refreshing = MessagesData.useValue((messages) => messages.refreshing);
  const hasInboxFailed = MessagesData.useValue((messages) => messages.hasFailed);
  const refreshInbox = MessagesData.useValue((messages) => messages.func__Refresh);
  const stopRefreshing = MessagesData.useValue((messages) => messages.func__StopAll);
  const isFocused = useIsFocused();
  useEffect(() => {
    if (!isFocused) return;
    // Refreshing the inbox also fetches the bills.
    refreshInbox();
    return stopRefreshing;
  }, [isFocused, refreshInbox, stopRefreshing]);

  const { hasMissingRecords, refresh: refreshAll } = useManualRefresh();
  /** If the bills couldn't be fetched after a payment, the list can still show a paid bill as unsettled. */
  const isPaymentStatusUnknown = billPayment.hasRefreshFailed;
  const refresh = () => {
    if (isPaymentStatusUnknown) void billPayment.refreshBills();
    refreshAll();
  };
  const isIncomplete = hasInboxFailed || hasMissingRecords || isPaymentStatusUnknown;

  const incompleteListNote = (
    <LoadingOrError
      contentName={isPaymentStatusUnknown ? 'Your payment status' : 'Some of your transactions'}
      hasFailed
      onRetry={refresh}
    />
  );
  const emptyState =
    bills && !isIncomplete ? (
      <EmptyHistory contentName="transactions" />
    ) : (
      <LoadingOrError
        contentName="Your transactions"
        hasFailed={isIncomplete && !refreshing}
        onRetry={refresh}
        hideSpinner
      />
    );

  return (
    <FlatList
      tabIndex={0}
      data={bills}
      keyExtractor={({ id }) => id}
      renderItem={({ item }) => <RefundBillItem data={item} onPay={billPayment.getPayAction(item)} />}
      initialNumToRender={5}
      windowSize={4}
      contentContainerStyle={styles.list}
      ListHeaderComponent={isIncomplete && bills?.length ? incompleteListNote : undefined}
      ListEmptyComponent={emptyState}
      refreshControl={<RefreshControl refreshing={refreshing || billPayment.isRefreshing} onRefresh={refresh} />}
    />
  );
}

const styles = StyleSheet.create({ list: { flexGrow: 1, gap: 16, padding: 20 } });
