import { useEffect, useSyncExternalStore } from 'react';

import { useAppSelector } from '@/core/store/useAppSelector';
import type { PendingItem } from '@/modules/orders/basket/actions';
import { checkInterruptedAdditions, runningAdditions } from '@/modules/orders/basket/additions';

/**
 * Returns the items that the patient has added, but that the fetched basket does not contain yet. The items in
 * `failedItems` could not be added.
 */
export function useAwaitedItems() {
  const awaitedItems = useAppSelector((state) => state.Pharmacy.awaitedItems);
  const additionsByKey = useSyncExternalStore(runningAdditions.subscribe, runningAdditions.getState);
  useEffect(checkInterruptedAdditions, []);
  const isBeingAdded = ({ key, sentAt, isAdded: isConfirmed }: PendingItem) => {
    // The request isn't sent yet, for example because an earlier request is still running.
    const isQueued = additionsByKey.has(key) && !sentAt;
    // If the app was closed during the request, `sentAt` stays for a while, because the item can still arrive.
    const isSending = !!sentAt;
    // A confirmed item is missing in the stored basket until the basket is fetched again.
    return isQueued || isSending || isConfirmed;
  };
  return {
    itemsBeingAdded: awaitedItems.filter(isBeingAdded),
    failedItems: awaitedItems.filter((item) => !isBeingAdded(item)),
  };
}
