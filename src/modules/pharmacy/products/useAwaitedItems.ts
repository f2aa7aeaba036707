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
  const isBeingAdded = ({ key, isAdded: isConfirmed, sentAt: requestTime }: PendingItem) => {
    // A confirmed item is not in the stored basket until the basket is fetched again.
    if (isConfirmed) return true;
    // If the app was closed during the request, the store keeps the request time for a while, because the item can
    // still arrive in the basket.
    const isRequestPending = !!requestTime;
    // An addition that still waits for earlier requests has no request time yet.
    const isAdditionRunning = additionsByKey.has(key);
    return isRequestPending || isAdditionRunning;
  };
  return {
    itemsBeingAdded: awaitedItems.filter(isBeingAdded),
    failedItems: awaitedItems.filter((item) => !isBeingAdded(item)),
  };
}
