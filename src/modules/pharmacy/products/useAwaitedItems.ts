import { useEffect, useSyncExternalStore } from 'react';

import { useAppSelector } from '@/core/store/useAppSelector';
import type { AwaitedItem } from '@/modules/orders/basket/actions';
import { checkAllArrivals, runningAdditions } from '@/modules/orders/basket/additions';

/**
 * Returns the items that the patient has added, but that the basket does not contain yet. Items in `coming` are still
 * being added. Items in `missing` could not be added.
 */
export function useAwaitedItems() {
  const awaitedItems = useAppSelector((state) => state.Pharmacy.awaitedItems);
  const runningTasks = useSyncExternalStore(runningAdditions.subscribe, runningAdditions.getState);
  useEffect(checkAllArrivals, []);
  const isBeingAdded = ({ key, isAdded, sentAt }: AwaitedItem) => isAdded || !!sentAt || runningTasks.has(key);
  return {
    coming: awaitedItems.filter(isBeingAdded),
    missing: awaitedItems.filter((item) => !isBeingAdded(item)),
  };
}
