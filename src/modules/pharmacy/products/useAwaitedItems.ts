import { useEffect, useSyncExternalStore } from 'react';

import { useAppSelector } from '@/core/store/useAppSelector';
import type { AwaitedItem } from '@/modules/orders/basket/actions';
import { additions, followAllSent } from '@/modules/orders/basket/additions';

/** What was added and isn't in the basket yet: what is on its way there, and what has failed. */
export function useAwaitedItems() {
  const awaited = useAppSelector((state) => state.Pharmacy.awaitedItems);
  const underWay = useSyncExternalStore(additions.subscribe, additions.getState);
  useEffect(followAllSent, []);
  const isComing = ({ key, isAdded, sentAt }: AwaitedItem) => isAdded || !!sentAt || underWay.has(key);
  return { coming: awaited.filter(isComing), missing: awaited.filter((one) => !isComing(one)) };
}
