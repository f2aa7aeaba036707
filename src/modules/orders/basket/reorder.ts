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

/** The key under which the app remembers a reorder, until it knows whether the reorder was successful. */
const reorderRequestKey = 'reorder';
const maxWaitMs = 60_000;

const runningReorders = new RunningTasks();

function getTotalQuantity(): number {
  const quantities = [...getStoredQuantities().values()];
  return quantities.reduce((total, quantity) => total + quantity, 0);
}

/** Adds the items of a previous order to the basket. */
export const reorder = (orderid: string) =>
  runningReorders.startOrJoin(orderid, () => withErrorReport('reorder', () => addOrderedItems(orderid)));

async function addOrderedItems(orderid: string) {
  // `addOnce` needs the quantity before the reorder, to recognise a successful reorder after a lost response.
  await ensureBasketLoaded();
  const send = async () => {
    const request = postWithLongTimeout(ENDPOINTS.reorder(orderid));
    const response = await parseWriteResponse(request, basketResponseSchema);
    return storeBasket(response);
  };
  return addOnce({
    requestKey: reorderRequestKey,
    reorderedOrderID: orderid,
    send,
    getBasketQuantity: getTotalQuantity,
    minQuantityIncrease: 1,
  });
}

/** Waits for running reorders, but at most a minute, because a reorder may be waiting for the patient's answer. */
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
export async function loadBasketAfterReorders() {
  await waitForReorders();
  await ensureBasketLoaded();
  forgetIfNotAdded(reorderRequestKey, getTotalQuantity());
}
