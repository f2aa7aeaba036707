import { store } from '@/core/store/store';
import { applyQuantities, getBasketFingerprint } from '@/modules/orders/basket/items';

import { pendingQuantities } from './pendingQuantities';

/** Returns a text that identifies what the basket shows, including unsaved quantities and items still being added. */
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

/** Whether the basket is as the patient has last seen it. If not, it must not be ordered. */
export const isBasketAsSeen = () => getShownFingerprint() === seenFingerprint;
