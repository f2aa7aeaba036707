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

const reorderKind = 'reorder';
const maxWaitMs = 60_000;

const runningReorders = new RunningTasks();

function getTotalQuantity(): number {
  const quantities = [...getStoredQuantities().values()];
  return quantities.reduce((total, quantity) => total + quantity, 0);
}

/** Adds the items of a previous order to the basket. */
export const reorder = (orderid: string) =>
  runningReorders.runOrJoin(orderid, () => withErrorReport('reorder', () => addOrderedItems(orderid)));

async function addOrderedItems(orderid: string) {
  await ensureBasketLoaded();
  const send = async () => {
    const request = postWithLongTimeout(ENDPOINTS.reorder(orderid));
    const response = await parseWriteResponse(request, basketResponseSchema);
    return storeBasket(response);
  };
  // If the response is lost, `addOnce` compares the total quantity before and after, to find out whether the items were
  // added.
  return addOnce({
    additionKind: reorderKind,
    reorderedOrderID: orderid,
    send,
    getBasketQuantity: getTotalQuantity,
    minAddedQuantity: 1,
  });
}

/**
 * Waits for the running reorders, but at most for a minute, because a reorder can be waiting for the patient's answer.
 */
export async function waitForReorders() {
  if (!runningReorders.value.size) return;
  await Promise.race([runningReorders.waitUntilIdle(), wait(maxWaitMs)]);
}

/**
 * Call this before adding anything to the basket.
 *
 * The response to a reorder can get lost. The reorder was then successful if the total quantity in the basket has
 * grown. But every other addition also increases this quantity. So before the next addition, the app checks the
 * quantity, and forgets the reorder if it has failed.
 */
export async function prepareToAdd() {
  await waitForReorders();
  await ensureBasketLoaded();
  forgetIfNotAdded(reorderKind, getTotalQuantity());
}
