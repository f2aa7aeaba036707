import { getUniqueContents } from '@/core/lists';
import type { RootState } from '@/core/store/rootReducer';
import { store } from '@/core/store/store';
import { EMPTY_VALUES, ownValue } from '@/core/values';
import type { AddressEntry } from '@/modules/orders/addressBook/replies';
import { type DiscountIDReference, Pharmacy, type PlacedOrder } from '@/modules/orders/basket/actions';
import { areStillPatients, suits } from '@/modules/orders/forWhom';

const tokensIn = ({ Pharmacy }: RootState) =>
  getUniqueContents(Pharmacy.basket.prescriptions.flatMap(({ token }) => token ?? []));

/** Drops what was chosen for medicines that aren't in the basket any more, and never ordered. */
export function beginCheckout(): void {
  const state = store.getState();
  const { basket, checkout } = state.Pharmacy;
  const { tokens } = checkout;
  const isOver =
    tokens?.length === 0
      ? !basket.nonprescription.length && basket.prescriptions.every(({ token }) => token)
      : !areStillPatients(tokens ?? [], tokensIn(state), state);
  const dropped = isOver && { address: undefined, ids: undefined };
  store.dispatch(Pharmacy.setCheckoutCache({ tokens: tokensIn(state), ...dropped }));
}

/** Where the order goes: to the default place until the patient chooses another, and without one where the last went. */
export function selectPlace(state: RootState): AddressEntry | undefined {
  const { entryObjects, defaultAddress } = state.AddressBook;
  const { checkout, lastOrders } = state.Pharmacy;
  return (
    ownValue(entryObjects, checkout.address) ??
    defaultAddress?.pharmacy ??
    ownValue(entryObjects, lastOrders.find((one) => suits(one, tokensIn(state), state))?.address)
  );
}

/** The chosen discount IDs, or else those of the last order for the same patients to the same person. */
export function selectDiscountIDs(state: RootState): DiscountIDReference[] {
  const { checkout, lastOrders } = state.Pharmacy;
  const contact = selectPlace(state)?.contactperson;
  const last = lastOrders.find((one) => one.contactperson === contact && suits(one, tokensIn(state), state));
  return checkout.ids ?? last?.ids ?? EMPTY_VALUES.array;
}

export function presentOrder(state: RootState): PlacedOrder {
  const place = selectPlace(state);
  const ids = selectDiscountIDs(state);
  return { tokens: tokensIn(state), address: place?._id, contactperson: place?.contactperson, ids };
}
