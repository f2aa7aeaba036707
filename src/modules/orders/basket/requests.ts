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

/** Call this after changing the basket, because pending fetches can return the old basket. */
export const repeatPendingBasketFetches = basketFetcher.repeatPendingFetches;

const fetchBasket = () => _get(ENDPOINTS.basket).then(parseAs(basketResponseSchema));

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

/** Ignores an error from the back end, because the basket doesn't exist until the first item is added. */
async function getBasketIfExists() {
  try {
    await getBasket();
  } catch (error) {
    if (isOutage(error)) throw error;
  }
}

export async function ensureBasketLoaded() {
  const { basket, isBasketOld } = store.getState().Pharmacy;
  const isBasketMissing = basket.accountid === '';
  if (isBasketMissing || isBasketOld) await retryWithTimeout(getBasketIfExists);
}

/** If the fetch fails, `ensureBasketLoaded` fetches the basket later. */
export function refreshBasket(): void {
  getBasket().catch(() => {});
}

export async function parseWriteResponse<Value>(
  writeRequest: Promise<ApiResponse>,
  responseSchema: Schema<Value>,
): Promise<Value> {
  const response = await writeRequest.finally(repeatPendingBasketFetches);
  return parseAs(responseSchema)(response);
}

type BasketChange = {
  sendRequest: () => Promise<ApiResponse>;
  /** Returns whether `basket` contains the change. Called with the current basket if the request has failed. */
  isSavedDespiteError: (basket: BasketRecord) => boolean;
};

/** Changes the basket. After an error, checks whether the back end has saved the change nevertheless. */
export function saveChange({ sendRequest, isSavedDespiteError }: BasketChange): Promise<unknown> {
  const send = () => parseWriteResponse(sendRequest(), successResponseSchema);
  const checkIfSaved = async () => {
    const { basket } = await getBasket();
    return isSavedDespiteError(basket);
  };
  // The back end rejects the removal of an item that is already gone. So also check after a rejection.
  return checkOutcomeOnFailure<unknown>(send, checkIfSaved, { checkAfter: 'any failure' });
}

export const getStoredQuantities = () => countQuantities(store.getState().Pharmacy.basket);

type Addition = {
  /** "basket" and the key of the added item, or "reorder" if the request adds all items of a previous order. */
  requestKind: string;
  /** For "reorder", the id of the previous order. */
  payload?: string;
  send: () => Promise<unknown>;
  /** Returns the quantity of the added item in the stored basket. For "reorder", returns the quantity of all items. */
  countInBasket: () => number;
  /** The addition was successful if `countInBasket` has increased by at least this number. */
  minIncrease: number;
};

/**
 * Adds something to the basket, but never twice. After a lost response, the quantity in the basket shows whether the
 * addition was successful.
 */
export function addOnce({ requestKind, payload, send, countInBasket, minIncrease }: Addition) {
  /** `sendOnce` calls this after a lost response. An entry without a date means that the addition was successful. */
  const findAddition = async (previousCount: number) => {
    await getBasketIfExists();
    const wasAdded = countInBasket() >= previousCount + minIncrease;
    const addedEntry = { returnValue: undefined };
    return wasAdded ? [addedEntry] : [];
  };
  return sendOnce({
    requestKind,
    payload,
    send,
    // After a lost response, `sendOnce` passes this number to `findAddition`.
    previousCount: countInBasket(),
    findExistingEntries: findAddition,
  });
}

/** Pass `refresh: false` if other changes follow, and fetch the basket after the last change. */
export const removeItem = (itemID: string, { refresh = true } = {}) =>
  withErrorReport('removeItem', async () => {
    const url = ENDPOINTS.item(itemID);
    await saveChange({
      sendRequest: () => _delete(url),
      isSavedDespiteError: (basket) => !getAllItems(basket).some(({ itemid }) => itemid === itemID),
    });
    const removeFromStoredBasket = Pharmacy.updateBasketItemQuantity({ basketItemID: itemID, quantity: 0 });
    store.dispatch(removeFromStoredBasket);
    if (refresh) refreshBasket();
  });
