import { useEffect, useSyncExternalStore } from 'react';

import { useAppSelector } from '@/core/store/useAppSelector';
import type { AwaitedItem } from '@/modules/orders/basket/actions';
import { checkInterruptedAdditions, runningAdditions } from '@/modules/orders/basket/additions';

/** Returns the items that the patient has added, but that the fetched basket does not contain yet. */
export function useItemsNotInBasketYet() {
  const awaitedItems = useAppSelector((state) => state.Pharmacy.awaitedItems);
  const additionsByKey = useSyncExternalStore(runningAdditions.subscribe, runningAdditions.getState);
  useEffect(checkInterruptedAdditions, []);
  const hasFailed = ({ key, sentAt, isAdded }: AwaitedItem) => {
    // The back end has added the item. The stored basket contains it after the next fetch.
    if (isAdded) return false;
    const isBeingSent = additionsByKey.has(key);
    // If the app was closed during the request, `checkInterruptedAdditions` clears `sentAt` when the request can no
    // longer succeed.
    const canInterruptedRequestSucceed = !!sentAt;
    return !isBeingSent && !canInterruptedRequestSucceed;
  };
  return {
    itemsBeingAdded: awaitedItems.filter((item) => !hasFailed(item)),
    failedItems: awaitedItems.filter(hasFailed),
  };
}
