import { useNavigation } from '@react-navigation/native';
import { useEffect, useRef, useState } from 'react';
import { FlatList, StyleSheet } from 'react-native';
import { shallowEqual } from 'react-redux';

import { NotLoaded } from '@/components/widgets/notes/NotLoaded';
import { useInFront } from '@/core/hooks/useInFront';
import { useAppSelector } from '@/core/store/useAppSelector';
import { MessagesData } from '@/modules/messaging/provider/MessagesData';
import { RefreshControl } from '@/platform/views/RefreshControl';

import type { Bill } from '../../replies';
import { getAccountBills } from '../../service';
import { useFilter } from '../filters/useFilter';
import { billSourcesOf, type ListedBill, listedBills } from './listedBills';
import { RefundBillItem } from './RefundBillItem';

const quietFor = 500;

function useBills() {
  const sources = useAppSelector(billSourcesOf, shallowEqual);
  const [[billStatus], [date], [doctors]] = [useFilter('billStatus'), useFilter('date'), useFilter('doctors')];
  const [bills, setBills] = useState<ListedBill[]>([]);
  useEffect(() => {
    const timer = setTimeout(() => setBills(listedBills(sources, { billStatus, date, doctors })), quietFor);
    return () => clearTimeout(timer);
  }, [sources, billStatus, date, doctors]);
  return bills;
}

/** Opens a bill's payment page. Once that has closed, the bills tell what came of it. */
function usePay() {
  const navigation = useNavigation();
  const isInFront = useInFront();
  const wasPaying = useRef(false);
  useEffect(() => {
    if (!isInFront || !wasPaying.current) return;
    wasPaying.current = false;
    getAccountBills();
  }, [isInFront]);

  return ({ checkoutURL }: Bill) => {
    wasPaying.current = true;
    navigation.navigate('Flow__Viewers/Webview', { url: checkoutURL, title: 'Bills Payment', isPayment: true });
  };
}

export function BillsScreen() {
  const bills = useBills();
  const pay = usePay();
  const refreshing = MessagesData.useValue((messages) => messages.refreshing);
  const hasFailed = MessagesData.useValue((messages) => messages.hasFailed);
  const refresh = MessagesData.useValue((messages) => messages.func__Refresh);
  useEffect(() => refresh(true), [refresh]);

  return (
    <FlatList
      tabIndex={0}
      data={bills}
      keyExtractor={({ id }) => id}
      renderItem={({ item }) => <RefundBillItem data={item} onPay={pay} />}
      initialNumToRender={5}
      windowSize={4}
      contentContainerStyle={styles.list}
      ListEmptyComponent={
        <NotLoaded
          what="Your transactions"
          hasFailed={hasFailed && !refreshing}
          onRetry={() => refresh(true)}
          hideSpinner
        />
      }
      refreshControl={<RefreshControl refreshing={refreshing} onRefresh={() => refresh(true)} />}
    />
  );
}

const styles = StyleSheet.create({ list: { gap: 16, padding: 20 } });
