import { retryWithTimeout } from '@/core/reading/retry';
import { isOutage } from '@/core/requests/RequestFailure';
import { _post } from '@/core/requests/requests';
import { runInOrder } from '@/core/requests/runInOrder';
import { successResponseSchema } from '@/core/schemas/results';
import { store } from '@/core/store/store';
import { wait } from '@/core/waits';
import { sendEvent } from '@/platform/reports/analytics';

import { type PendingItem, Pharmacy } from './actions';
import { ENDPOINTS } from './endpoints';
import { getItemName, getNewItemKey, getProductID } from './items';
import { RunningTasks } from './RunningTasks';
import { prepareToAdd, waitForReorders } from './reorder';
import {
  addOnce,
  completeWrite,
  getBasket,
  getStoredQuantities,
  longTimeout,
  removeItem,
  withErrorReport,
} from './requests';
import type { BasketItem, MedicineProfile } from './schemas';

const removalTimeout = 10_000;
/** How long a request can take to arrive if the app was restarted after sending it. */
const arrivalTimeout = 120_000;

// All three use the `key` of the awaited item.
export const runningAdditions = new RunningTasks();
const runningRemovals = new RunningTasks();
const runningArrivalChecks = new RunningTasks();

const findAwaitedItem = (key: string) => store.getState().Pharmacy.awaitedItems.find((item) => item.key === key);

/**
 * Adds a catalogue product by its id, or any other item by its name. The store has it as an awaited item until the
 * fetched basket contains it. After an outage, the request is retried for `retryMilliseconds`. Returns false if the
 * patient has cancelled the addition.
 */
export async function addItemToBasket(
  item: BasketItem & MedicineProfile,
  quantity = 1,
  prescriptionID = '',
  { retryMilliseconds = 0 } = {},
): Promise<boolean> {
  const key = getNewItemKey(item, prescriptionID);
  const previousAttempt = findAwaitedItem(key);
  const newItem = { item, quantity, prescriptionID, key, sentAt: previousAttempt?.sentAt };
  // An item that already has an id is being moved. The basket still shows it in its old place.
  const isMoved = !!item.itemid;
  const showAsAwaited = () => {
    if (!isMoved) store.dispatch(Pharmacy.addAwaitedItem(newItem));
  };

  if (!previousAttempt) trackAddToCart(newItem);
  const arrivalCheck = checkArrival(key);
  showAsAwaited();

  await runningAdditions.runOrJoin(key, async (isActive) => {
    await arrivalCheck;
    await waitForRemoval(key, () => {
      if (isActive()) showAsAwaited();
    });

    const isWanted = () => isActive() && (isMoved || !!findAwaitedItem(key));
    const send = () => sendItem(newItem, isWanted);
    const sendWithRetry = async () => {
      try {
        await send();
      } catch (error) {
        if (!retryMilliseconds || !isOutage(error)) throw error;
        await retryWithTimeout(send, retryMilliseconds);
      }
    };

    let isAdded = false;
    try {
      // The items of a prescription are sent one after the other, to keep the doctor's order.
      await runInOrder(prescriptionID || key, sendWithRetry);
      isAdded = true;
    } finally {
      if (isActive()) store.dispatch(Pharmacy.updateAwaitedItem({ key, isAdded, sentAt: undefined }));
    }
  });

  const isCancelled = runningRemovals.value.has(key);
  return !isCancelled;
}

/**
 * If the patient has just cancelled the same item, its removal would also remove the new one. While it runs, the fetched
 * basket can contain the cancelled item, and the store then drops the new one as arrived: `onRemoved` restores it.
 */
async function waitForRemoval(key: string, onRemoved: () => void) {
  const removal = runningRemovals.value.get(key);
  if (!removal) return;
  await removal.catch(() => {});
  onRemoved();
}

function trackAddToCart({ item, prescriptionID }: PendingItem) {
  const item_id = getProductID(item) || 'custom_item';
  const item_category = prescriptionID ? 'has_prescription' : undefined;
  void sendEvent('add_to_cart', { items: [{ item_id, item_name: getItemName(item), item_category }] });
}

function sendItem({ item, quantity, prescriptionID, key }: PendingItem, isWanted: () => boolean) {
  const productID = getProductID(item);
  const body = productID ? { quantity } : { name: getItemName(item), quantity };
  const send = () => {
    store.dispatch(Pharmacy.updateAwaitedItem({ key, sentAt: Date.now() }));
    const request = _post(ENDPOINTS.newItem(prescriptionID, productID), undefined, body, longTimeout);
    return completeWrite(request, successResponseSchema);
  };
  const getBasketQuantity = () => getStoredQuantities().get(key) ?? 0;

  const operation = `add${productID ? 'Catalog' : 'Unknown'}ItemTo${prescriptionID ? 'Prescription' : 'Basket'}`;
  return withErrorReport(operation, async () => {
    await prepareToAdd();
    // Meanwhile the patient may have cancelled the addition, or the fetched basket may already contain the item.
    if (isWanted()) await addOnce({ kind: `basket ${key}`, send }, getBasketQuantity, quantity);
  });
}

/** Cancels an addition by the key of its awaited item. If the item still arrives, it is removed from the basket. */
export function cancelAddition(key: string) {
  store.dispatch(Pharmacy.removeAwaitedItem(key));
  const abandonedTasks = [runningAdditions.abandon(key), runningArrivalChecks.abandon(key)];
  return runningRemovals.runOrJoin(key, async () => {
    await Promise.allSettled(abandonedTasks);
    await retryWithTimeout(getBasket);
    const itemID = store.getState().Pharmacy.basket_itemIDs[key];
    if (itemID) await removeItem(itemID);
  });
}

/** For a removed prescription: the back end rejects the items that are still being added to it, which is no error. */
export function abandonAdditionsTo(prescriptionID: string): void {
  for (const item of store.getState().Pharmacy.awaitedItems) {
    if (item.prescriptionID === prescriptionID) void runningAdditions.abandon(item.key);
  }
}

/**
 * After a restart, the app can't receive the response to an item that it sent before. The item may still arrive, so this
 * looks for it in the basket until `arrivalTimeout`. Until then it is neither shown as missing nor sent again.
 */
function checkArrival(key: string): Promise<unknown> | undefined {
  const sentAt = findAwaitedItem(key)?.sentAt;
  if (!sentAt || runningAdditions.value.has(key)) return;
  return runningArrivalChecks.runOrJoin(key, async (isActive) => {
    const findInBasket = async () => {
      await getBasket();
      const isInBasket = !!store.getState().Pharmacy.basket_itemIDs[key];
      // `retryWithTimeout` retries after a rejection without a reason.
      if (!isInBasket) return Promise.reject();
    };
    const remainingTime = Math.min(arrivalTimeout, sentAt + arrivalTimeout - Date.now());
    await retryWithTimeout(findInBasket, remainingTime).catch(() => {});
    if (isActive()) store.dispatch(Pharmacy.updateAwaitedItem({ key, sentAt: undefined }));
  });
}

export function checkAllArrivals(): void {
  for (const { key } of store.getState().Pharmacy.awaitedItems) void checkArrival(key);
}

/** Waits for all running changes, then fetches the basket. */
export async function syncBasket() {
  await Promise.all([runningAdditions.waitUntilIdle(), runningArrivalChecks.waitUntilIdle(), waitForReorders()]);
  // Don't wait for a slow removal: if its item still arrives, the next fetched basket shows it.
  await Promise.race([runningRemovals.waitUntilIdle(), wait(removalTimeout)]);
  await retryWithTimeout(getBasket);
}
