import { useEffect, useState } from 'react';
import { FlatList, StyleSheet } from 'react-native';
import { shallowEqual } from 'react-redux';

import { LoadingOrError } from '@/components/widgets/notes/LoadingOrError';
import { useIsFocused } from '@/core/hooks/useIsFocused';
import { useAppSelector } from '@/core/store/useAppSelector';
import { MessagesData } from '@/modules/messaging/provider/MessagesData';
import { useManualRefresh } from '@/modules/messaging/provider/useManualRefresh';
import { RefreshControl } from '@/platform/views/RefreshControl';

import { usePay } from '../../components/usePay';
import { useFilter } from '../../filters/useFilter';
import { NothingListed } from '../NothingListed';
import { billSourcesOf, type ListedBill, listedBills } from './listedBills';
import { RefundBillItem } from './RefundBillItem';

const quietFor = 500;

function useBills() {
  const sources = useAppSelector(billSourcesOf, shallowEqual);
  const [[billStatus], [date], [doctors]] = [useFilter('billStatus'), useFilter('date'), useFilter('doctors')];
  const [bills, setBills] = useState<ListedBill[]>();
  useEffect(() => {
    const list = () => setBills(sources.bills && listedBills(sources, { billStatus, date, doctors }));
    const timer = setTimeout(list, quietFor);
    return () => clearTimeout(timer);
  }, [sources, billStatus, date, doctors]);
  return bills;
}

export function BillsScreen() {
  const bills = useBills();
  const { paymentOf, hasFailed: mayShowPaidBill, isBusy: isChecking, check } = usePay();
  const refreshing = MessagesData.useValue((messages) => messages.refreshing);
  const hasFailed = MessagesData.useValue((messages) => messages.hasFailed);
  const refreshBills = MessagesData.useValue((messages) => messages.func__Refresh);
  const stopRefreshing = MessagesData.useValue((messages) => messages.func__StopAll);
  const isFocused = useIsFocused();
  useEffect(() => {
    if (!isFocused) return;
    refreshBills(true);
    return stopRefreshing;
  }, [isFocused, refreshBills, stopRefreshing]);
  const { lacksRecords, refresh: refreshAll } = useManualRefresh();
  const refresh = () => {
    if (mayShowPaidBill) void check();
    refreshAll();
  };
  const isIncomplete = hasFailed || lacksRecords || mayShowPaidBill;

  return (
    <FlatList
      tabIndex={0}
      data={bills}
      keyExtractor={({ id }) => id}
      renderItem={({ item }) => <RefundBillItem data={item} onPay={paymentOf(item)} />}
      initialNumToRender={5}
      windowSize={4}
      contentContainerStyle={styles.list}
      ListHeaderComponent={
        isIncomplete && bills?.length ? (
          <LoadingOrError
            contentName={mayShowPaidBill ? 'Your payment status' : 'Some of your transactions'}
            hasFailed
            onRetry={refresh}
          />
        ) : undefined
      }
      ListEmptyComponent={
        bills && !isIncomplete ? (
          <NothingListed what="transactions" />
        ) : (
          <LoadingOrError
            contentName="Your transactions"
            hasFailed={isIncomplete && !refreshing}
            onRetry={refresh}
            hideSpinner
          />
        )
      }
      refreshControl={<RefreshControl refreshing={refreshing || isChecking} onRefresh={refresh} />}
    />
  );
}

const styles = StyleSheet.create({ list: { flexGrow: 1, gap: 16, padding: 20 } });
