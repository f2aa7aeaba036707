import { retryWithTimeout } from '@/core/reading/retry';
import { isOutage } from '@/core/requests/RequestFailure';
import { runInOrder } from '@/core/requests/runInOrder';
import { successResponseSchema } from '@/core/schemas/results';
import { store } from '@/core/store/store';
import { wait } from '@/core/waits';
import { sendEvent } from '@/platform/reports/analytics';

import { type PendingItem, Pharmacy } from './actions';
import { ENDPOINTS } from './endpoints';
import { createKeyOfNewItem, getItemName, getProductID } from './items';
import { RunningTasks } from './RunningTasks';
import { prepareToAdd, waitForReorders } from './reorder';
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
/** If the app is closed while it adds an item, the back end can still add the item within this time. */
const maxArrivalMs = 120_000;

// The key of each task is the key that the item has in the basket.
export const runningAdditions = new RunningTasks();
const runningRemovals = new RunningTasks();
const interruptedAdditionChecks = new RunningTasks();

/** An awaited item is an item that the patient has added, but that the fetched basket doesn't contain yet. */
const findAwaitedItem = (key: string) => store.getState().Pharmacy.awaitedItems.find((item) => item.key === key);

type AdditionOptions = {
  /** How long the request is retried during an outage. By default, the request isn't retried. */
  retryTimeoutMs?: number;
};

/**
 * Adds an item to the basket, or to a prescription in the basket. Until the fetched basket contains the item, the app
 * shows it as an awaited item. Returns false if the patient has cancelled the addition.
 */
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
  const interruptedAddition = waitForInterruptedAddition(key);
  showAsAwaited(newItem);

  await runningAdditions.startOrJoin(key, async (isAdditionAbandoned) => {
    await interruptedAddition;
    await waitForRemoval(newItem, isAdditionAbandoned);
    const send = () => sendItem(newItem, isAdditionAbandoned);
    let isAdded = false;
    try {
      // Send the items of a prescription one after the other, so that the basket lists them in the same sequence as the
      // prescription.
      const queueKey = prescriptionID || key;
      await runInOrder(queueKey, () => sendWithRetry(send, retryTimeoutMs));
      isAdded = true;
    } finally {
      if (!isAdditionAbandoned()) store.dispatch(Pharmacy.updateAwaitedItem({ key, isAdded, sentAt: undefined }));
    }
  });

  const isCancelled = runningRemovals.value.has(key);
  return !isCancelled;
}

/** Whether the item is already in the basket, and the patient moves it to a prescription. A new item has no id yet. */
const isMovedToPrescription = ({ item }: PendingItem) => !!item.itemid;

function showAsAwaited(newItem: PendingItem): void {
  // The screen still shows a moved item in its previous place, so don't show the item twice.
  if (!isMovedToPrescription(newItem)) store.dispatch(Pharmacy.addAwaitedItem(newItem));
}

/**
 * Waits until a cancelled item with the same key is removed from the basket. Otherwise, its removal would also remove
 * the new item.
 */
async function waitForRemoval(newItem: PendingItem, isAdditionAbandoned: () => boolean) {
  const removal = runningRemovals.value.get(newItem.key);
  if (!removal) return;
  await removal.catch(() => {});
  // If a fetched basket still contained the cancelled item, the app took it for the new item. So show the new item
  // again.
  if (!isAdditionAbandoned()) showAsAwaited(newItem);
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

function trackAddToCart({ item, prescriptionID }: PendingItem) {
  const item_id = getProductID(item) || 'custom_item';
  const item_category = prescriptionID ? 'has_prescription' : undefined;
  void sendEvent('add_to_cart', { items: [{ item_id, item_name: getItemName(item), item_category }] });
}

/** Sends the item to the back end, unless the addition was cancelled or the basket already contains the item. */
function sendItem(newItem: PendingItem, isAdditionAbandoned: () => boolean) {
  const { item, quantity, prescriptionID, key } = newItem;
  const itemType = getProductID(item) ? 'CatalogItem' : 'UnknownItem';
  const destination = prescriptionID ? 'Prescription' : 'Basket';
  return withErrorReport(`add${itemType}To${destination}`, async () => {
    await prepareToAdd();
    if (isAdditionAbandoned()) return;
    // `awaitedItems` contains each new item until a fetched basket contains it. Moved items aren't in this list.
    const wasAwaited = !isMovedToPrescription(newItem);
    const isAlreadyInBasket = wasAwaited && !findAwaitedItem(key);
    if (isAlreadyInBasket) return;
    await addOnce({
      requestKey: `basket ${key}`,
      send: () => postItem(newItem),
      getBasketQuantity: () => getStoredQuantities().get(key) ?? 0,
      minQuantityIncrease: quantity,
    });
  });
}

/** Sends a product from the catalogue by its id, and any other item by its name. */
function postItem({ item, quantity, prescriptionID, key }: PendingItem) {
  store.dispatch(Pharmacy.updateAwaitedItem({ key, sentAt: Date.now() }));
  const productID = getProductID(item);
  const body = productID ? { quantity } : { name: getItemName(item), quantity };
  const request = postWithLongTimeout(ENDPOINTS.newItem(prescriptionID, productID), body);
  return parseWriteResponse(request, successResponseSchema);
}

/**
 * Stops adding the item that would have this `key` in the basket. Removes the item if the back end adds it
 * nevertheless.
 */
export function cancelAddition(key: string) {
  store.dispatch(Pharmacy.removeAwaitedItem(key));
  const abandonedTasks = [runningAdditions.abandon(key), interruptedAdditionChecks.abandon(key)];
  return runningRemovals.startOrJoin(key, async () => {
    // An abandoned task can have a request in flight, which still adds the item. So wait before removing the item.
    await Promise.allSettled(abandonedTasks);
    await retryWithTimeout(getBasket);
    const itemID = store.getState().Pharmacy.basket_itemIDs[key];
    if (itemID) await removeItem(itemID);
  });
}

/** Call this when a prescription was removed, to ignore the errors of items that are still being added to it. */
export function abandonAdditionsTo(prescriptionID: string): void {
  for (const item of store.getState().Pharmacy.awaitedItems) {
    if (item.prescriptionID === prescriptionID) void runningAdditions.abandon(item.key);
  }
}

/**
 * If the app was closed while adding an item, the back end can still add it. So wait up to `maxArrivalMs` before the
 * item is shown as missing or sent again.
 */
function waitForInterruptedAddition(key: string): Promise<unknown> | undefined {
  const sentAt = findAwaitedItem(key)?.sentAt;
  const wasInterrupted = !!sentAt && !runningAdditions.value.has(key);
  if (!wasInterrupted) return;
  return interruptedAdditionChecks.startOrJoin(key, async (isCheckAbandoned) => {
    await fetchBasketUntilArrival(key, sentAt);
    // If the basket still doesn't contain the item, the patient sees it as missing once `sentAt` is removed.
    if (!isCheckAbandoned()) store.dispatch(Pharmacy.updateAwaitedItem({ key, sentAt: undefined }));
  });
}

/** Fetches the basket repeatedly until it contains the item, or until `maxArrivalMs` have passed since `sentAt`. */
function fetchBasketUntilArrival(key: string, sentAt: number): Promise<void> {
  const checkBasket = async () => {
    await getBasket();
    const isInBasket = !!store.getState().Pharmacy.basket_itemIDs[key];
    // After a rejection without a reason, `retryWithTimeout` calls this function again.
    if (!isInBasket) return Promise.reject();
  };
  const remainingMs = sentAt + maxArrivalMs - Date.now();
  // If the phone's clock was set back, the remaining time is too long.
  const timeoutMs = Math.min(remainingMs, maxArrivalMs);
  return retryWithTimeout(checkBasket, timeoutMs).catch(() => {});
}

export function checkInterruptedAdditions(): void {
  for (const { key } of store.getState().Pharmacy.awaitedItems) void waitForInterruptedAddition(key);
}

/** Waits for all running changes, then fetches the basket. */
export async function syncBasket() {
  await Promise.all([runningAdditions.waitUntilIdle(), interruptedAdditionChecks.waitUntilIdle(), waitForReorders()]);
  // Don't wait long for removals. If an item isn't removed yet, the patient sees it in the fetched basket.
  await Promise.race([runningRemovals.waitUntilIdle(), wait(maxRemovalMs)]);
  await retryWithTimeout(getBasket);
}
