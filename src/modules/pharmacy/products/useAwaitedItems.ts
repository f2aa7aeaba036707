import { useEffect, useSyncExternalStore } from 'react';

import { useAppSelector } from '@/core/store/useAppSelector';
import type { AwaitedItem } from '@/modules/orders/basket/actions';
import { checkAllArrivals, runningAdditions } from '@/modules/orders/basket/additions';

/**
 * Returns the items that the patient has added, but that the fetched basket does not contain yet. The items in
 * `failedItems` could not be added.
 */
export function useAwaitedItems() {
  const awaitedItems = useAppSelector((state) => state.Pharmacy.awaitedItems);
  const runningTasks = useSyncExternalStore(runningAdditions.subscribe, runningAdditions.getState);
  useEffect(checkAllArrivals, []);
  // Includes items whose addition the back end has confirmed, until the basket is fetched again.
  const isBeingAdded = ({ key, isAdded, sentAt }: AwaitedItem) => isAdded || !!sentAt || runningTasks.has(key);
  return {
    itemsBeingAdded: awaitedItems.filter(isBeingAdded),
    failedItems: awaitedItems.filter((item) => !isBeingAdded(item)),
  };
}
