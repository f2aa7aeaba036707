import { createReadGuard } from '@/core/reading/createReadGuard';
import { retryWithTimeout } from '@/core/reading/retry';
import { isOutage } from '@/core/requests/RequestFailure';
import { createOperationRunner } from '@/core/requests/requestProcessor';
import { _delete, _get, type ApiResponse } from '@/core/requests/requests';
import { sendOnce } from '@/core/requests/sendOnce';
import { verifyOnFailure } from '@/core/requests/verifyOnFailure';
import { parseAs } from '@/core/schemas/parseAs';
import { successResponseSchema } from '@/core/schemas/results';
import type { Infer, Schema } from '@/core/schemas/schema';
import { store } from '@/core/store/store';

import { Pharmacy } from './actions';
import { ENDPOINTS } from './endpoints';
import { countQuantities, getAllItems } from './items';
import { type BasketRecord, basketResponseSchema } from './schemas';

export const withErrorReport = createOperationRunner('BasketService', true);
export const longTimeout = { timeoutSeconds: 60 };

const basketReads = createReadGuard();

/** Basket reads that are in flight may be missing a change: they are repeated. */
export const invalidateReads = basketReads.invalidate;

const fetchBasket = () => _get(ENDPOINTS.basket).then(parseAs(basketResponseSchema));

/** Fetches the basket into the store. After an error, the stored basket is marked as stale. */
export const getBasket = () =>
  withErrorReport('getBasket', async () => {
    const response = await basketReads.read(fetchBasket).catch((error) => {
      store.dispatch(Pharmacy.markBasketStale());
      throw error;
    });
    return storeBasket(response);
  });

export function storeBasket(response: Infer<typeof basketResponseSchema>) {
  store.dispatch(Pharmacy.setBasket(response.basket));
  return response;
}

/** The back end may reject the request while there is no basket yet: adding the first item creates one. */
async function getBasketIfExists() {
  try {
    await getBasket();
  } catch (error) {
    if (isOutage(error)) throw error;
  }
}

/** Fetches the basket if it is stale or, as right after the sign-in, unknown. */
export async function ensureBasketLoaded() {
  const { basket, isBasketOld } = store.getState().Pharmacy;
  const isUnknown = basket.accountid === '';
  if (isUnknown || isBasketOld) await retryWithTimeout(getBasketIfExists);
}

/** Fetches the basket in the background. Errors are ignored, so that they don't fail the write before it. */
export function refreshBasket(): void {
  getBasket().catch(() => {});
}

/** Waits for a write request and parses its response. */
export async function completeWrite<Value>(request: Promise<ApiResponse>, shape: Schema<Value>): Promise<Value> {
  const response = await request.finally(invalidateReads);
  return parseAs(shape)(response);
}

/** Sends a change. After an error, the fetched basket shows whether the back end has saved it nevertheless. */
export function sendChange(sendRequest: () => Promise<ApiResponse>, isSavedIn: (basket: BasketRecord) => boolean) {
  // Not async: if `sendRequest` throws, nothing was sent, so the basket must not be checked.
  const send = () => completeWrite(sendRequest(), successResponseSchema).then(() => true as const);
  const checkIfSaved = async () => {
    const { basket } = await getBasket();
    return isSavedIn(basket) || undefined;
  };
  return verifyOnFailure<true>(send, checkIfSaved, 'any failure');
}

export const getStoredQuantities = () => countQuantities(store.getState().Pharmacy.basket);

type Addition = { kind: string; payload?: string; send: () => Promise<unknown> };

/**
 * Sends an addition, but never a duplicate. If the response was lost, the addition counts as done when the basket's
 * quantity has grown by at least `addedQuantity`.
 */
export function addOnce(addition: Addition, getBasketQuantity: () => number, addedQuantity = 1) {
  const findAddition = async (previousQuantity: number) => {
    await getBasketIfExists();
    const isAdded = getBasketQuantity() >= previousQuantity + addedQuantity;
    return isAdded ? [{ done: undefined }] : [];
  };
  return sendOnce({ ...addition, countBefore: getBasketQuantity(), findExisting: findAddition });
}

export const removeItem = (itemID: string, { refresh = true } = {}) =>
  withErrorReport('removeItem', async () => {
    await sendChange(
      () => _delete(ENDPOINTS.item(itemID)),
      (basket) => !getAllItems(basket).some(({ itemid }) => itemid === itemID),
    );
    store.dispatch(Pharmacy.updateBasketItemQuantity({ basketItemID: itemID, quantity: 0 }));
    if (refresh) refreshBasket();
  });
