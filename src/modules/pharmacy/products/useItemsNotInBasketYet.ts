import { useEffect, useSyncExternalStore } from 'react';

import { useAppSelector } from '@/core/store/useAppSelector';
import type { ItemNotInBasketYet } from '@/modules/orders/basket/actions';
import { checkInterruptedAdditions, runningAdditions } from '@/modules/orders/basket/additions';

/** Returns the items that the patient has added, but that the fetched basket does not contain yet. */
export function useItemsNotInBasketYet() {
  const awaitedItems = useAppSelector((state) => state.Pharmacy.awaitedItems);
  const additionsByKey = useSyncExternalStore(runningAdditions.subscribe, runningAdditions.getState);
  useEffect(checkInterruptedAdditions, []);
  const hasFailed = ({ key, sentAt, isAdded }: ItemNotInBasketYet) => {
    // The back end has added the item. The stored basket contains it after the next fetch.
    if (isAdded) return false;
    const isRequestPending = additionsByKey.has(key);
    // If the app was closed during the request, `sentAt` stays set until the back end can no longer add the item.
    const canStillArrive = !!sentAt;
    return !isRequestPending && !canStillArrive;
  };
  return {
    itemsBeingAdded: awaitedItems.filter((item) => !hasFailed(item)),
    failedItems: awaitedItems.filter(hasFailed),
  };
}
