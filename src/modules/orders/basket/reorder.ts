import { _post } from '@/core/requests/requests';
import { clearIfNotAdded } from '@/core/requests/sendOnce';
import { wait } from '@/core/waits';

import { ENDPOINTS } from './endpoints';
import { RunningTasks } from './RunningTasks';
import {
  addOnce,
  completeWrite,
  ensureBasketLoaded,
  getStoredQuantities,
  longTimeout,
  storeBasket,
  withErrorReport,
} from './requests';
import { basketResponseSchema } from './schemas';

const kind = 'reorder';
const reorderTimeout = 60_000;

const runningReorders = new RunningTasks();

const getTotalQuantity = () => [...getStoredQuantities().values()].reduce((total, quantity) => total + quantity, 0);

/** Adds the items of a previous order to the basket. */
export const reorder = (orderid: string) =>
  runningReorders.runOrJoin(orderid, () =>
    withErrorReport('reorder', async () => {
      await ensureBasketLoaded();
      const send = async () => {
        const request = _post(ENDPOINTS.reorder(orderid), undefined, undefined, longTimeout);
        const response = await completeWrite(request, basketResponseSchema);
        return storeBasket(response);
      };
      return addOnce({ kind, payload: orderid, send }, getTotalQuantity);
    }),
  );

/** Has a timeout, because a reorder may be waiting for the patient to answer a dialog. */
export async function waitForReorders() {
  if (!runningReorders.value.size) return;
  await Promise.race([runningReorders.waitUntilIdle(), wait(reorderTimeout)]);
}

/**
 * Must run before anything is added. A reorder whose response was lost counts as done when the total quantity has grown,
 * so another addition could be mistaken for it.
 */
export async function prepareToAdd() {
  await waitForReorders();
  await ensureBasketLoaded();
  clearIfNotAdded(kind, getTotalQuantity());
}
