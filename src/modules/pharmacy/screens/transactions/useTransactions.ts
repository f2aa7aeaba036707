import { useEffect, useEffectEvent, useMemo, useRef, useState } from 'react';

import { useStillOpen } from '@/core/hooks/useStillOpen';
import { useTimer } from '@/core/hooks/useTimer';
import { useAppSelector } from '@/core/store/useAppSelector';
import { OrdersService } from '@/modules/orders/OrdersService';
import { PharmacyOrderGrouping, type PharmacyOrdersGroup } from '@/modules/orders/status/groups';
import { useOrderChanges } from '@/modules/orders/useOrderChanges';

export function useTransactions(first: PharmacyOrdersGroup) {
  const [group, setGroup] = useState(first);
  const [isLoading, setIsLoading] = useState(true);
  const [hasFailed, setFailed] = useState(false);
  const fetching = useRef<'no' | 'once' | 'again'>('no');
  const timer = useTimer();
  const stillOpen = useStillOpen();

  async function refresh() {
    if (fetching.current !== 'no') return;
    fetching.current = 'once';
    setIsLoading(true);
    await OrdersService.getOrders().then(
      () => setFailed(false),
      () => setFailed(true),
    );
    if (stillOpen()) timer.start(400, finish);
  }

  function finish() {
    const isOutdated = fetching.current === 'again';
    fetching.current = 'no';
    if (isOutdated) void refresh();
    else setIsLoading(false);
  }

  const open = useEffectEvent((_shown: PharmacyOrdersGroup) => void refresh());
  useEffect(() => open(group), [group]);
  useOrderChanges(() => {
    // The reply that is on its way may be older than this change.
    if (fetching.current === 'no') void refresh();
    else fetching.current = 'again';
  });

  const all = useAppSelector((state) => state.Orders.orders);
  const orders = useMemo(
    () =>
      all.filter(({ ordertype, status = 0 }) => ordertype === 'medicine' && PharmacyOrderGrouping[status] === group),
    [all, group],
  );
  return { group, setGroup, orders, isLoading, hasFailed, refresh };
}
