import { createFreshFetcher } from '@/core/reading/createFreshFetcher';
import { retryWithTimeout } from '@/core/reading/retry';
import { checkOutcomeOnFailure } from '@/core/requests/checkOutcomeOnFailure';
import { isOutage } from '@/core/requests/RequestFailure';
import { createOperationRunner } from '@/core/requests/requestProcessor';
import { _delete, _get, _post, type ApiResponse } from '@/core/requests/requests';
import { sendOnce } from '@/core/requests/sendOnce';
import { parseAs } from '@/core/schemas/parseAs';
import { successResponseSchema } from '@/core/schemas/results';
import type { Infer, Schema } from '@/core/schemas/schema';
import { store } from '@/core/store/store';

import { Pharmacy } from './actions';
import { ENDPOINTS } from './endpoints';
import { countQuantities, getAllItems } from './items';
import { type BasketRecord, basketResponseSchema } from './schemas';

const reportsToAnalytics = true;
export const withErrorReport = createOperationRunner('BasketService', reportsToAnalytics);

export const postWithLongTimeout = (url: string, body?: object) => _post(url, undefined, body, { timeoutSeconds: 60 });

const basketFetcher = createFreshFetcher();

/** Call this after each write. Repeats the reads in flight, because their responses can lack the change. */
export const repeatPendingBasketFetches = basketFetcher.repeatPendingFetches;

const fetchBasket = () => _get(ENDPOINTS.basket).then(parseAs(basketResponseSchema));

/** Fetches the basket into the app's state. After an error, marks the stored basket as stale. */
export const getBasket = () =>
  withErrorReport('getBasket', async () => {
    // `fetchFresh` repeats the request if the basket was changed while the request was in flight.
    const response = await basketFetcher.fetchFresh(fetchBasket).catch((error) => {
      store.dispatch(Pharmacy.markBasketStale());
      throw error;
    });
    return storeBasket(response);
  });

export function storeBasket(response: Infer<typeof basketResponseSchema>) {
  store.dispatch(Pharmacy.setBasket(response.basket));
  return response;
}

/**
 * Fetches the basket. Ignores a rejection, because the back end only creates the basket when the first item is added.
 */
async function getBasketIfExists() {
  try {
    await getBasket();
  } catch (error) {
    if (isOutage(error)) throw error;
  }
}

/** Fetches the basket if the app has no basket yet, for example after the sign-in, or if the stored basket is stale. */
export async function ensureBasketLoaded() {
  const { basket, isBasketOld } = store.getState().Pharmacy;
  const isBasketMissing = basket.accountid === '';
  if (isBasketMissing || isBasketOld) await retryWithTimeout(getBasketIfExists);
}

/** Fetches the basket in the background. After an error, `getBasket` marks the stored basket as stale. */
export function refreshBasket(): void {
  getBasket().catch(() => {});
}

/** Parses the response to a write, and repeats the reads in flight, because their responses can lack the change. */
export async function parseWriteResponse<Value>(
  writeRequest: Promise<ApiResponse>,
  responseSchema: Schema<Value>,
): Promise<Value> {
  const response = await writeRequest.finally(repeatPendingBasketFetches);
  return parseAs(responseSchema)(response);
}

type BasketChange = {
  sendRequest: () => Promise<ApiResponse>;
  isChangeSavedIn: (basket: BasketRecord) => boolean;
};

/** Changes the basket. After an error, checks whether the back end has saved the change nevertheless. */
export function saveChange({ sendRequest, isChangeSavedIn }: BasketChange): Promise<unknown> {
  // `sendRequest` throws if an id is invalid. An async `send` would make this look like a failed request.
  const send = () => parseWriteResponse(sendRequest(), successResponseSchema);
  const checkIfSaved = async () => {
    const { basket } = await getBasket();
    return isChangeSavedIn(basket);
  };
  // The back end can reject a change that it has already saved, such as a removal.
  return checkOutcomeOnFailure<unknown>(send, checkIfSaved, { verifyAfter: 'any failure' });
}

export const getStoredQuantities = () => countQuantities(store.getState().Pharmacy.basket);

type Addition = {
  /**
   * Identifies the addition when the patient tries again after a lost response, for example "reorder" or "basket
   * RX1_1043_".
   */
  requestKey: string;
  /** Only for reorders: the id of the previous order. */
  reorderedOrderID?: string;
  send: () => Promise<unknown>;
  /**
   * Returns the quantity of the added item in the stored basket. For reorders, returns the total quantity of all items
   * in the basket.
   */
  getBasketQuantity: () => number;
  /** The addition was successful if `getBasketQuantity` has grown by at least this number. */
  minQuantityIncrease: number;
};

/**
 * Adds something to the basket, but never twice. After a lost response, the quantity in the basket shows whether the
 * addition was successful.
 */
export function addOnce({ requestKey, reorderedOrderID, send, getBasketQuantity, minQuantityIncrease }: Addition) {
  // Without a date, `sendOnce` assumes that this request has added the entry.
  const addedEntry = { date: undefined, returnValue: undefined };
  const findAddedEntries = async (previousQuantity: number) => {
    await getBasketIfExists();
    const isAdded = getBasketQuantity() >= previousQuantity + minQuantityIncrease;
    return isAdded ? [addedEntry] : [];
  };
  const currentQuantity = getBasketQuantity();
  return sendOnce({
    requestKind: requestKey,
    // Distinguishes a second attempt from a reorder of another order.
    payload: reorderedOrderID,
    send,
    previousCount: currentQuantity,
    findExistingEntries: findAddedEntries,
  });
}

/** Pass `refresh: false` if other changes follow, and fetch the basket after the last change. */
export const removeItem = (itemID: string, { refresh = true } = {}) =>
  withErrorReport('removeItem', async () => {
    await saveChange({
      sendRequest: () => _delete(ENDPOINTS.item(itemID)),
      isChangeSavedIn: (basket) => !getAllItems(basket).some(({ itemid }) => itemid === itemID),
    });
    const removeFromStoredBasket = Pharmacy.updateBasketItemQuantity({ basketItemID: itemID, quantity: 0 });
    store.dispatch(removeFromStoredBasket);
    if (refresh) refreshBasket();
  });
