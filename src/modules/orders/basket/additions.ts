import { retryWithTimeout } from '@/core/reading/retry';
import { isOutage } from '@/core/requests/RequestFailure';
import { runInOrder } from '@/core/requests/runInOrder';
import { successResponseSchema } from '@/core/schemas/results';
import { store } from '@/core/store/store';
import { wait } from '@/core/waits';
import { sendEvent } from '@/platform/reports/analytics';

import { type AwaitedItem, Pharmacy } from './actions';
import { ENDPOINTS } from './endpoints';
import { createKeyOfNewItem, getItemName, getProductID } from './items';
import { RunningTasks } from './RunningTasks';
import { ensureBasketUpToDate, waitForReorders } from './reorder';
import {
  addOnce,
  getBasket,
  getStoredQuantities,
  parseWriteResponse,
  postWithLongTimeout,
  removeItem,
  withErrorReport,
} from './requests';
import type { BasketItem, MedicineProfile } from './schemas';

const maxRemovalMs = 10_000;
/** The longest time from sending an item until the back end has added it. */
const maxProcessingMs = 120_000;

export const runningAdditions = new RunningTasks();
const runningRemovals = new RunningTasks();
/** If the app was closed during a request, a task waits until the request has added its item or has failed. */
const requestsFromBeforeRestart = new RunningTasks();

const findAwaitedItem = (key: string) => store.getState().Pharmacy.awaitedItems.find((item) => item.key === key);

type AdditionOptions = {
  /** How long the request is retried during an outage. By default, the request isn't retried. */
  retryTimeoutMs?: number;
};

/** Returns false if the patient has cancelled the addition. */
export async function addItemToBasket(
  item: BasketItem & MedicineProfile,
  quantity = 1,
  prescriptionID = '',
  { retryTimeoutMs = 0 }: AdditionOptions = {},
): Promise<boolean> {
  const key = createKeyOfNewItem(item, prescriptionID);
  const previousAttempt = findAwaitedItem(key);
  const newItem = { item, quantity, prescriptionID, key, sentAt: previousAttempt?.sentAt };
  if (!previousAttempt) trackAddToCart(newItem);
  const requestFromBeforeRestart = watchRequestFromBeforeRestart(key);
  showAsBeingAdded(newItem);

  await runningAdditions.startOrJoin(key, async (isAdditionCancelled) => {
    await requestFromBeforeRestart;
    await waitForRemoval(newItem, isAdditionCancelled);
    const send = () => sendItem(newItem, isAdditionCancelled);
    let isAdded = false;
    try {
      // Send a prescription's items one after the other, to keep their sequence in the basket.
      const queueKey = prescriptionID || key;
      await runInOrder(queueKey, () => sendWithRetry(send, retryTimeoutMs));
      isAdded = true;
    } finally {
      if (!isAdditionCancelled()) store.dispatch(Pharmacy.updateAwaitedItem({ key, isAdded, sentAt: undefined }));
    }
  });

  const isCancelled = runningRemovals.value.has(key);
  return !isCancelled;
}

/** The patient can move an item from the basket to a prescription. Such an item already has an `itemid`. */
const isMovedToPrescription = ({ item }: AwaitedItem) => !!item.itemid;

function showAsBeingAdded(newItem: AwaitedItem): void {
  // The basket still shows a moved item at its old place, so don't show it twice.
  if (isMovedToPrescription(newItem)) return;
  store.dispatch(Pharmacy.addAwaitedItem(newItem));
}

/**
 * If the patient has just cancelled the same item, waits until `cancelAddition` has finished. Otherwise,
 * `cancelAddition` would also remove the new item.
 */
async function waitForRemoval(newItem: AwaitedItem, isAdditionCancelled: () => boolean) {
  const removal = runningRemovals.value.get(newItem.key);
  if (!removal) return;
  await removal.catch(() => {});
  // Add `newItem` to `awaitedItems` again: the store removes it if a fetched basket still contains the old item.
  if (!isAdditionCancelled()) showAsBeingAdded(newItem);
}

async function sendWithRetry(send: () => Promise<unknown>, retryTimeoutMs: number) {
  try {
    await send();
  } catch (error) {
    const shouldRetry = retryTimeoutMs > 0 && isOutage(error);
    if (!shouldRetry) throw error;
    await retryWithTimeout(send, retryTimeoutMs);
  }
}

function trackAddToCart({ item, prescriptionID }: AwaitedItem) {
  const item_id = getProductID(item) || 'custom_item';
  const item_category = prescriptionID ? 'has_prescription' : undefined;
  void sendEvent('add_to_cart', { items: [{ item_id, item_name: getItemName(item), item_category }] });
}

function isAlreadyInBasket(newItem: AwaitedItem): boolean {
  if (isMovedToPrescription(newItem)) return false;
  // When a fetched basket contains the item, the store removes the item from `awaitedItems`.
  const isAwaited = findAwaitedItem(newItem.key) !== undefined;
  return !isAwaited;
}

function sendItem(newItem: AwaitedItem, isAdditionCancelled: () => boolean) {
  const { item, quantity, prescriptionID, key } = newItem;
  const itemType = getProductID(item) ? 'CatalogItem' : 'UnknownItem';
  const destination = prescriptionID ? 'Prescription' : 'Basket';
  return withErrorReport(`add${itemType}To${destination}`, async () => {
    await ensureBasketUpToDate();
    if (isAdditionCancelled() || isAlreadyInBasket(newItem)) return;
    // If the response gets lost, `addOnce` compares quantities to find out whether the item was added.
    await addOnce({
      requestKind: `basket ${key}`,
      send: () => postItem(newItem),
      countInBasket: () => getStoredQuantities().get(key) ?? 0,
      minIncrease: quantity,
    });
  });
}

function postItem({ item, quantity, prescriptionID, key }: AwaitedItem) {
  store.dispatch(Pharmacy.updateAwaitedItem({ key, sentAt: Date.now() }));
  const productID = getProductID(item);
  const body = productID ? { quantity } : { name: getItemName(item), quantity };
  const request = postWithLongTimeout(ENDPOINTS.newItem(prescriptionID, productID), body);
  return parseWriteResponse(request, successResponseSchema);
}

/** Stops adding an item. Removes the item if the back end adds it nevertheless. */
export function cancelAddition(key: string) {
  store.dispatch(Pharmacy.removeAwaitedItem(key));
  const abandonedRequests = [runningAdditions.abandon(key), requestsFromBeforeRestart.abandon(key)];
  return runningRemovals.startOrJoin(key, async () => {
    // An abandoned request can still add the item, so wait for the request before removing the item.
    await Promise.allSettled(abandonedRequests);
    await retryWithTimeout(getBasket);
    const itemID = store.getState().Pharmacy.basket_itemIDs[key];
    if (itemID) await removeItem(itemID);
  });
}

/** Call this after removing a prescription. Errors of requests that add items to this prescription are then ignored. */
export function abandonAdditionsTo(prescriptionID: string): void {
  for (const item of store.getState().Pharmacy.awaitedItems) {
    if (item.prescriptionID === prescriptionID) void runningAdditions.abandon(item.key);
  }
}

/**
 * If the app was closed during a request, the back end can still add the item. Waits until the request has added the
 * item or has failed, so that the app doesn't send the item twice.
 */
function watchRequestFromBeforeRestart(key: string): Promise<unknown> | undefined {
  // `sentAt` is cleared when a request ends, but not if the app is closed before.
  const sentAt = findAwaitedItem(key)?.sentAt;
  const isBeingAdded = runningAdditions.value.has(key);
  if (!sentAt || isBeingAdded) return;
  return requestsFromBeforeRestart.startOrJoin(key, async (isAdditionCancelled) => {
    const remainingMs = sentAt + maxProcessingMs - Date.now();
    // If the phone's clock was set back, the remaining time is too long.
    const timeoutMs = Math.min(remainingMs, maxProcessingMs);
    await fetchBasketUntilItemIsAdded(key, timeoutMs);
    if (isAdditionCancelled()) return;
    store.dispatch(Pharmacy.updateAwaitedItem({ key, sentAt: undefined }));
  });
}

function fetchBasketUntilItemIsAdded(key: string, timeoutMs: number): Promise<void> {
  const checkBasket = async () => {
    await getBasket();
    const isInBasket = !!store.getState().Pharmacy.basket_itemIDs[key];
    // After a rejection without a reason, `retryWithTimeout` calls this function again.
    if (!isInBasket) return Promise.reject();
  };
  return retryWithTimeout(checkBasket, timeoutMs).catch(() => {});
}

export function checkInterruptedAdditions(): void {
  for (const { key } of store.getState().Pharmacy.awaitedItems) void watchRequestFromBeforeRestart(key);
}

/** Waits for running changes of the basket, and then fetches it. */
export async function syncBasket() {
  await Promise.all([runningAdditions.waitUntilIdle(), requestsFromBeforeRestart.waitUntilIdle(), waitForReorders()]);
  // Wait a short time for removals, because the fetched basket could still contain the removed items.
  await Promise.race([runningRemovals.waitUntilIdle(), wait(maxRemovalMs)]);
  await retryWithTimeout(getBasket);
}
