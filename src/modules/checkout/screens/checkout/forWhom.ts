import { getUniqueContents } from '@/core/lists';
import type { RootState } from '@/core/store/rootReducer';
import { store } from '@/core/store/store';
import { EMPTY_VALUES, ownValue } from '@/core/values';
import type { AddressEntry } from '@/modules/orders/addressBook/replies';
import { type DiscountIDReference, Pharmacy, type PlacedOrder } from '@/modules/orders/basket/actions';
import { isSamePerson } from '@/modules/queueTokens/people/patientNames';
import type { AnyPerson } from '@/modules/queueTokens/people/userMaker';

/** Whose prescriptions these are. What comes without any is for the account's owner. */
function patientsOf(tokens: string[], { Account, DoctorPatientsList: { data, patients } }: RootState): AnyPerson[] {
  const patientOf = (token: string): AnyPerson => patients[data[token]?.patient ?? ''] ?? { name: token };
  return tokens.length ? tokens.map(patientOf) : [Account.details];
}

const tokensIn = ({ Pharmacy }: RootState) =>
  getUniqueContents(Pharmacy.basket.prescriptions.flatMap(({ token }) => token ?? []));

/** Whether what was chosen for these patients may go with the present basket, too: it is for all of them. */
function suits({ tokens = [] }: { tokens?: string[] }, state: RootState): boolean {
  const present = patientsOf(tokensIn(state), state);
  return patientsOf(tokens, state).every((one) => present.some((other) => isSamePerson(one, other)));
}

/** Drops what was chosen for somebody else, and never ordered. */
export function beginCheckout(): void {
  const state = store.getState();
  const dropped = !suits(state.Pharmacy.checkout, state) && { address: undefined, ids: undefined };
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
