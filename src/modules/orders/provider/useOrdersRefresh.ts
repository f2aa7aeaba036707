import { useCallback, useEffect, useMemo, useRef, useState } from 'react';

import { useListCalls } from '@/core/dataProvider/useListCalls';
import { utc_isOverXSeconds } from '@/core/dates/staleness';
import { useTryAgain } from '@/core/hooks/useTryAgain';
import { GetAccessToken } from '@/core/requests/account';
import type { RequestFailure } from '@/core/requests/RequestFailure';
import { useAppSelector } from '@/core/store/useAppSelector';

import { getAccountOrders } from '../service';

/** In seconds. */
const freshFor = 30;

/** Fetches the account's orders when a screen asks, and then goes on until the screen is hidden. */
export function useOrdersRefresh() {
  const [refreshing, setRefreshing] = useState(false);
  const [failure, setFailure] = useState<RequestFailure>();
  const lastTime = useRef<number>(undefined);
  const underWay = useRef(0);
  const { ready, isWanted, setWanted, repeating, calls } = useListCalls();

  const fetchOrders = useCallback((force = false, evenIfFresh = false, isQuiet = false) => {
    const isStale = evenIfFresh || utc_isOverXSeconds(lastTime.current, freshFor);
    if (!GetAccessToken() || !isStale || (underWay.current && !force)) return;
    lastTime.current = Date.now();
    underWay.current += 1;
    if (!isQuiet) setRefreshing(true);
    void getAccountOrders()
      .then(() => setFailure(undefined), setFailure)
      .then(() => {
        underWay.current -= 1;
        if (!underWay.current) setRefreshing(false);
      });
  }, []);
  useTryAgain(isWanted && !!failure, () => fetchOrders(false, true, true), failure);

  const func__Refresh = useCallback(
    (force = false, evenIfFresh = false) => {
      setWanted(true);
      repeating.start(fetchOrders);
      fetchOrders(force, evenIfFresh);
    },
    [setWanted, repeating, fetchOrders],
  );

  // Also while the screen is hidden, which then stays without a periodic refresh.
  const records = useAppSelector((state) => state.Account.details.validTokenObjects);
  const known = useRef(records);
  useEffect(() => {
    if (known.current === records) return;
    known.current = records;
    if (ready) fetchOrders();
  }, [records, ready, fetchOrders]);

  return useMemo(
    () => ({ ready, refreshing, hasFailed: !!failure, func__Refresh, ...calls }),
    [ready, refreshing, failure, func__Refresh, calls],
  );
}
