import { forgetIfNotAdded } from '@/core/requests/sendOnce';
import { wait } from '@/core/waits';

import { ENDPOINTS } from './endpoints';
import { RunningTasks } from './RunningTasks';
import {
  addOnce,
  ensureBasketLoaded,
  getStoredQuantities,
  parseWriteResponse,
  postWithLongTimeout,
  storeBasket,
  withErrorReport,
} from './requests';
import { basketResponseSchema } from './schemas';

const reorderRequestKind = 'reorder';
const maxWaitMs = 60_000;

const runningReorders = new RunningTasks();

function getTotalQuantity(): number {
  const quantities = [...getStoredQuantities().values()];
  return quantities.reduce((total, quantity) => total + quantity, 0);
}

export const reorder = (orderid: string) =>
  runningReorders.startOrJoin(orderid, () => withErrorReport('reorder', () => addItemsOfPreviousOrder(orderid)));

async function addItemsOfPreviousOrder(orderid: string) {
  // After a lost response, `addOnce` compares the basket with the one before the request. So load the basket first.
  await ensureBasketLoaded();
  const send = async () => {
    const request = postWithLongTimeout(ENDPOINTS.reorder(orderid));
    const response = await parseWriteResponse(request, basketResponseSchema);
    return storeBasket(response);
  };
  return addOnce({
    requestKind: reorderRequestKind,
    payload: orderid,
    send,
    // Any increase of the total quantity means that the items were added.
    countInBasket: getTotalQuantity,
    minIncrease: 1,
  });
}

/**
 * Waits until `reorder` has added the items of previous orders. Stops waiting after a minute, because `reorder` can ask
 * the patient a question, and the answer can take long.
 */
export async function waitForReorders() {
  if (!runningReorders.value.size) return;
  await Promise.race([runningReorders.waitUntilIdle(), wait(maxWaitMs)]);
}

/**
 * Call this before adding something to the basket or changing a quantity. Otherwise, such a change could look like the
 * result of `reorder`, which only compares the total quantity.
 */
export async function ensureBasketUpToDate() {
  await waitForReorders();
  await ensureBasketLoaded();
  // If the last `reorder` has added nothing, forget it before the caller changes the total quantity.
  forgetIfNotAdded(reorderRequestKind, getTotalQuantity());
}
