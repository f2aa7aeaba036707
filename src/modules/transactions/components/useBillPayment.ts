import { useNavigation } from '@react-navigation/native';
import { useRef } from 'react';

import { useActionWhenFocused } from '@/core/hooks/useActionWhenFocused';
import { useQuery } from '@/core/reading/useQuery';
import { isSecureURL } from '@/core/urls';

import { billTypes } from '../constants';
import type { Bill } from '../schemas';
import { getAccountBills } from '../service';

/** Lets the patient open a bill's payment page. Fetches the bills again when the patient returns from this page. */
export function useBillPayment() {
  const navigation = useNavigation();
  const hasOpenedPaymentRef = useRef(false);
  const billsQuery = useQuery(getAccountBills, [], { enabled: false });
  const { refresh: refreshBills, hasFailed: hasRefreshFailed, isBusy: isRefreshing } = billsQuery;
  useActionWhenFocused(() => {
    if (hasOpenedPaymentRef.current) void refreshBills();
    hasOpenedPaymentRef.current = false;
  });

  function getPayAction({ status, checkoutURL: url = '' }: Bill) {
    const canBePaid = status === billTypes.UNSETTLED && isSecureURL(url);
    if (!canBePaid) return undefined;
    return () => {
      hasOpenedPaymentRef.current = true;
      navigation.navigate('Flow__Viewers/Webview', { url, title: 'Bills Payment', isPayment: true });
    };
  }
  return { getPayAction, refreshBills, hasRefreshFailed, isRefreshing };
}
