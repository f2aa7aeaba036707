import { useEffect, useSyncExternalStore } from 'react';

import { useAppSelector } from '@/core/store/useAppSelector';
import type { AwaitedItem } from '@/modules/orders/basket/actions';
import { checkInterruptedAdditions, runningAdditions } from '@/modules/orders/basket/additions';

/** Returns the items that the patient has added, but that the fetched basket does not contain yet. */
export function useItemsNotInBasketYet() {
  const awaitedItems = useAppSelector((state) => state.Pharmacy.awaitedItems);
  const additionsByKey = useSyncExternalStore(runningAdditions.subscribe, runningAdditions.getState);
  useEffect(checkInterruptedAdditions, []);
  const getStatus = ({ key, sentAt, isAdded }: AwaitedItem) => {
    // The back end has added the item, so the next fetch of the basket will contain it.
    if (isAdded) return 'added';
    if (additionsByKey.has(key)) return 'sending';
    // The app was closed during the request. `checkInterruptedAdditions` is checking whether the item was added.
    if (sentAt) return 'interrupted';
    return 'failed';
  };
  return {
    pendingItems: awaitedItems.filter((item) => getStatus(item) !== 'failed'),
    failedItems: awaitedItems.filter((item) => getStatus(item) === 'failed'),
  };
}
