import { getUniqueContents } from '@/core/lists';
import type { RootState } from '@/core/store/rootReducer';
import { store } from '@/core/store/store';
import { EMPTY_VALUES, ownValue } from '@/core/values';
import type { AddressEntry } from '@/modules/orders/addressBook/replies';
import { type DiscountIDReference, Pharmacy, type PlacedOrder } from '@/modules/orders/basket/actions';
import { isSamePerson } from '@/modules/queueTokens/people/patientNames';
import type { AnyPerson } from '@/modules/queueTokens/people/userMaker';

const tokensIn = ({ Pharmacy }: RootState) =>
  getUniqueContents(Pharmacy.basket.prescriptions.flatMap(({ token }) => token ?? []));

const patientsOf = (tokens: string[], { DoctorPatientsList: { data, patients } }: RootState) =>
  tokens.map((token): AnyPerson => patients[data[token]?.patient ?? ''] ?? { name: token });

const areAmong = (some: AnyPerson[], all: AnyPerson[]) =>
  some.every((one) => all.some((other) => isSamePerson(one, other)));

/**
 * Whether an order may have been for the patients of the present one. Without a prescription that is for whoever gets
 * it, and who will get the present one is still open: it may be any of those, or the account's owner.
 */
function suits({ tokens, contactperson }: PlacedOrder, state: RootState): boolean {
  const present = patientsOf(tokensIn(state), state);
  if (!tokens.length) return !present.length || areAmong([{ name: contactperson }], present);
  return areAmong(patientsOf(tokens, state), present.length ? present : [state.Account.details]);
}

/** Drops what was chosen for medicines that aren't in the basket any more, and never ordered. */
export function beginCheckout(): void {
  const state = store.getState();
  const { basket, checkout } = state.Pharmacy;
  const { tokens } = checkout;
  const isOver =
    tokens?.length === 0
      ? !basket.nonprescription.length && basket.prescriptions.every(({ token }) => token)
      : !areAmong(patientsOf(tokens ?? [], state), patientsOf(tokensIn(state), state));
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
    ownValue(entryObjects, lastOrders.find((one) => suits(one, state))?.address)
  );
}

/** The chosen discount IDs, or else those of the last order for the same patients to the same person. */
export function selectDiscountIDs(state: RootState): DiscountIDReference[] {
  const { checkout, lastOrders } = state.Pharmacy;
  const contact = selectPlace(state)?.contactperson;
  const last = lastOrders.find((one) => one.contactperson === contact && suits(one, state));
  return checkout.ids ?? last?.ids ?? EMPTY_VALUES.array;
}

export function presentOrder(state: RootState): PlacedOrder {
  const place = selectPlace(state);
  const ids = selectDiscountIDs(state);
  return { tokens: tokensIn(state), address: place?._id, contactperson: place?.contactperson, ids };
}
