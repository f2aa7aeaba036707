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

/** The key under which the app remembers a reorder with an unknown outcome. */
const reorderRequestKey = 'reorder';
const maxWaitMs = 60_000;

const runningReorders = new RunningTasks();

function getTotalQuantity(): number {
  const quantities = [...getStoredQuantities().values()];
  return quantities.reduce((total, quantity) => total + quantity, 0);
}

export const reorder = (orderid: string) =>
  runningReorders.startOrJoin(orderid, () => withErrorReport('reorder', () => addItemsOfPreviousOrder(orderid)));

async function addItemsOfPreviousOrder(orderid: string) {
  // `addOnce` compares the quantity in the basket before and after the request, so load the basket first.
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
    // If the response gets lost, any increase of the total quantity means that the items were added.
    getBasketQuantity: getTotalQuantity,
    minQuantityIncrease: 1,
  });
}

/**
 * If the patient reorders the items of a previous order, waits until they are in the basket. Waits a minute at most,
 * because `reorder` can ask the patient a question.
 */
export async function waitForReorders() {
  if (!runningReorders.value.size) return;
  await Promise.race([runningReorders.waitUntilIdle(), wait(maxWaitMs)]);
}

/**
 * Call this before adding something to the basket or changing a quantity. After a lost response, the app recognises a
 * successful reorder by the higher total quantity, so other changes have to wait.
 */
export async function prepareBasketForChange() {
  await waitForReorders();
  await ensureBasketLoaded();
  // Check the outcome of an earlier reorder now, before the caller changes the total quantity.
  forgetIfNotAdded(reorderRequestKey, getTotalQuantity());
}
