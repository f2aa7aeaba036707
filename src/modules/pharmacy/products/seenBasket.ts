import { store } from '@/core/store/store';
import { applyQuantities, getBasketFingerprint } from '@/modules/orders/basket/items';

import { pendingQuantities } from './pendingQuantities';

/** Returns a text that changes whenever the basket on the screen changes. */
function getShownFingerprint(): string {
  const { basket, awaitedItems } = store.getState().Pharmacy;
  const shownBasket = applyQuantities(basket, pendingQuantities.value);
  return getBasketFingerprint(shownBasket, awaitedItems);
}

let seenFingerprint = '';

/**
 * Call this after each change by the patient, and before the checkout. Later changes, for example on another phone,
 * then count as unseen.
 */
export const markBasketAsSeen = () => {
  seenFingerprint = getShownFingerprint();
};

/**
 * If the basket has changed since `markBasketAsSeen`, for example on another phone, the patient must check it before
 * the order.
 */
export const hasSeenCurrentBasket = () => getShownFingerprint() === seenFingerprint;
