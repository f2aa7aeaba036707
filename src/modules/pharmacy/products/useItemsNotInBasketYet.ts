import { useEffect, useSyncExternalStore } from 'react';

import { useAppSelector } from '@/core/store/useAppSelector';
import type { AwaitedItem } from '@/modules/orders/basket/actions';
import { checkInterruptedAdditions, runningAdditions } from '@/modules/orders/basket/additions';

/** Returns the items that the patient has added, but that the fetched basket does not contain yet. */
export function useItemsNotInBasketYet() {
  const awaitedItems = useAppSelector((state) => state.Pharmacy.awaitedItems);
  const additionsByKey = useSyncExternalStore(runningAdditions.subscribe, runningAdditions.getState);
  useEffect(checkInterruptedAdditions, []);
  const isBeingAdded = ({ key, sentAt, isAdded }: AwaitedItem) => {
    // The back end has added the item. The stored basket contains it after the next fetch.
    if (isAdded) return true;
    const isAdditionRunning = additionsByKey.has(key);
    if (isAdditionRunning) return true;
    // If the app was closed during a request, `sentAt` stays until `checkInterruptedAdditions` knows the outcome.
    const wasInterrupted = !!sentAt;
    return wasInterrupted;
  };
  return {
    itemsBeingAdded: awaitedItems.filter(isBeingAdded),
    failedItems: awaitedItems.filter((item) => !isBeingAdded(item)),
  };
}
