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
import { loadBasketAfterReorders, waitForReorders } from './reorder';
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
/** These tasks wait for items that the app was adding when it was closed. */
const runningArrivalChecks = new RunningTasks();

const findItemNotInBasketYet = (key: string) => store.getState().Pharmacy.awaitedItems.find((item) => item.key === key);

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
  const previousAttempt = findItemNotInBasketYet(key);
  const newItem = { item, quantity, prescriptionID, key, sentAt: previousAttempt?.sentAt };
  if (!previousAttempt) trackAddToCart(newItem);
  const interruptedAddition = waitForInterruptedAddition(key);
  showAsBeingAdded(newItem);

  await runningAdditions.startOrJoin(key, async (isAdditionCancelled) => {
    await interruptedAddition;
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

/** A new item has no id yet. So an item with an id was already in the basket. */
const isMovedToPrescription = ({ item }: PendingItem) => !!item.itemid;

function showAsBeingAdded(newItem: PendingItem): void {
  // The screen still shows a moved item in its previous place, so don't show the item twice.
  if (!isMovedToPrescription(newItem)) store.dispatch(Pharmacy.addAwaitedItem(newItem));
}

/** Waits until a cancelled item with the same key is removed. Otherwise, the new item would be removed instead. */
async function waitForRemoval(newItem: PendingItem, isAdditionCancelled: () => boolean) {
  const removal = runningRemovals.value.get(newItem.key);
  if (!removal) return;
  await removal.catch(() => {});
  // A basket that still contains the old item hides the new item, because their keys are equal.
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

function trackAddToCart({ item, prescriptionID }: PendingItem) {
  const item_id = getProductID(item) || 'custom_item';
  const item_category = prescriptionID ? 'has_prescription' : undefined;
  void sendEvent('add_to_cart', { items: [{ item_id, item_name: getItemName(item), item_category }] });
}

/** Items that move to a prescription are never in `awaitedItems`, so check for them first. */
const isAlreadyInBasket = (newItem: PendingItem) =>
  !isMovedToPrescription(newItem) && !findItemNotInBasketYet(newItem.key);

function sendItem(newItem: PendingItem, isAdditionCancelled: () => boolean) {
  const { item, quantity, prescriptionID, key } = newItem;
  const itemType = getProductID(item) ? 'CatalogItem' : 'UnknownItem';
  const destination = prescriptionID ? 'Prescription' : 'Basket';
  return withErrorReport(`add${itemType}To${destination}`, async () => {
    await loadBasketAfterReorders();
    if (isAdditionCancelled() || isAlreadyInBasket(newItem)) return;
    await addOnce({
      requestKey: `basket ${key}`,
      send: () => postItem(newItem),
      getBasketQuantity: () => getStoredQuantities().get(key) ?? 0,
      minQuantityIncrease: quantity,
    });
  });
}

function postItem({ item, quantity, prescriptionID, key }: PendingItem) {
  store.dispatch(Pharmacy.updateAwaitedItem({ key, sentAt: Date.now() }));
  const productID = getProductID(item);
  const body = productID ? { quantity } : { name: getItemName(item), quantity };
  const request = postWithLongTimeout(ENDPOINTS.newItem(prescriptionID, productID), body);
  return parseWriteResponse(request, successResponseSchema);
}

/** Stops adding an item. Removes the item if the back end adds it nevertheless. */
export function cancelAddition(key: string) {
  store.dispatch(Pharmacy.removeAwaitedItem(key));
  const abandonedTasks = [runningAdditions.abandon(key), runningArrivalChecks.abandon(key)];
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
  const sentAt = findItemNotInBasketYet(key)?.sentAt;
  const wasInterrupted = !!sentAt && !runningAdditions.value.has(key);
  if (!wasInterrupted) return;
  return runningArrivalChecks.startOrJoin(key, async (isCheckAbandoned) => {
    const remainingMs = sentAt + maxArrivalMs - Date.now();
    // If the phone's clock was set back, the remaining time is too long.
    const timeoutMs = Math.min(remainingMs, maxArrivalMs);
    await fetchBasketUntilArrival(key, timeoutMs);
    // Without `sentAt`, the app shows the item as missing if the basket still doesn't contain it.
    if (!isCheckAbandoned()) store.dispatch(Pharmacy.updateAwaitedItem({ key, sentAt: undefined }));
  });
}

function fetchBasketUntilArrival(key: string, timeoutMs: number): Promise<void> {
  const checkBasket = async () => {
    await getBasket();
    const isInBasket = !!store.getState().Pharmacy.basket_itemIDs[key];
    // After a rejection without a reason, `retryWithTimeout` calls this function again.
    if (!isInBasket) return Promise.reject();
  };
  return retryWithTimeout(checkBasket, timeoutMs).catch(() => {});
}

export function checkInterruptedAdditions(): void {
  for (const { key } of store.getState().Pharmacy.awaitedItems) void waitForInterruptedAddition(key);
}

/** Fetches the basket after all running additions and removals. */
export async function syncBasket() {
  await Promise.all([runningAdditions.waitUntilIdle(), runningArrivalChecks.waitUntilIdle(), waitForReorders()]);
  // Wait a short time for removals, because the fetched basket could still contain the removed items.
  await Promise.race([runningRemovals.waitUntilIdle(), wait(maxRemovalMs)]);
  await retryWithTimeout(getBasket);
}
