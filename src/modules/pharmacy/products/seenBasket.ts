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

/** Call this whenever the patient changes the basket or presses the button to order it. */
export const markBasketAsSeen = () => {
  seenFingerprint = getShownFingerprint();
};

/**
 * If the basket has changed since `markBasketAsSeen`, for example on another phone, the patient must check it before
 * the order.
 */
export const hasSeenCurrentBasket = () => getShownFingerprint() === seenFingerprint;
