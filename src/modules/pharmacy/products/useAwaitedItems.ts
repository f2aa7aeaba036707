import { useEffect, useSyncExternalStore } from 'react';

import { useAppSelector } from '@/core/store/useAppSelector';
import type { AwaitedItem } from '@/modules/orders/basket/actions';
import { checkInterruptedAdditions, runningAdditions } from '@/modules/orders/basket/additions';

/**
 * Returns the items that the patient has added, but that the fetched basket does not contain yet. The items in
 * `failedItems` could not be added.
 */
export function useAwaitedItems() {
  const awaitedItems = useAppSelector((state) => state.Pharmacy.awaitedItems);
  const runningTasks = useSyncExternalStore(runningAdditions.subscribe, runningAdditions.getState);
  useEffect(checkInterruptedAdditions, []);
  const isBeingAdded = ({ key, isAdded: isConfirmed, sentAt: requestTime }: AwaitedItem) => {
    // A task runs for a while before it sends the request, so the item can have no request time yet. If the app was
    // closed during the request, no task is running, but the item can still arrive in the basket.
    const isAdditionPending = !!requestTime || runningTasks.has(key);
    // A confirmed item is not in the stored basket until the basket is fetched again.
    return isConfirmed || isAdditionPending;
  };
  return {
    itemsBeingAdded: awaitedItems.filter(isBeingAdded),
    failedItems: awaitedItems.filter((item) => !isBeingAdded(item)),
  };
}
