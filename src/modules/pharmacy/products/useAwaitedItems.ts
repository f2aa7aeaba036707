import { useEffect, useSyncExternalStore } from 'react';

import { useAppSelector } from '@/core/store/useAppSelector';
import type { PendingItem } from '@/modules/orders/basket/actions';
import { checkAllArrivals, runningAdditions } from '@/modules/orders/basket/additions';

/** What was added and isn't in the basket yet: what is on its way there, and what has failed. */
export function useAwaitedItems() {
  const awaited = useAppSelector((state) => state.Pharmacy.awaitedItems);
  const underWay = useSyncExternalStore(runningAdditions.subscribe, runningAdditions.getState);
  useEffect(checkAllArrivals, []);
  const isComing = ({ key, isAdded, sentAt }: PendingItem) => isAdded || !!sentAt || underWay.has(key);
  return { coming: awaited.filter(isComing), missing: awaited.filter((one) => !isComing(one)) };
}
