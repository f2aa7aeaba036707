import { store } from '@/core/store/store';
import { applyQuantities, getBasketFingerprint } from '@/modules/orders/basket/items';

import { pendingQuantities } from './waitingQuantities';

/** What the basket shows, with all that is on its way there. */
function shown(): string {
  const { basket, awaitedItems } = store.getState().Pharmacy;
  return getBasketFingerprint(applyQuantities(basket, pendingQuantities.value), awaitedItems);
}

let seen = '';

/** For each press by which the patient changes or orders the basket: she has seen what it shows then. */
export const noteSeen = () => {
  seen = shown();
};

/** Nobody orders what they haven't seen. */
export const isAsSeen = () => shown() === seen;
