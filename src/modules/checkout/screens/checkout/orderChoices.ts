import type { RootState } from '@/core/store/rootReducer';
import { store } from '@/core/store/store';
import { getValueByKey } from '@/core/values';
import type { AddressEntry } from '@/modules/orders/addressBook/schemas';
import { type DiscountIDReference, type OrderChoices, Pharmacy } from '@/modules/orders/basket/actions';
import { isSamePerson } from '@/modules/queueTokens/people/patientNames';
import type { AnyPerson } from '@/modules/queueTokens/people/userMaker';

import { getPatientTokens, selectPlacedOrderChoices } from './placedOrders';

/**
 * Returns the patient of each patient record (a patient's data at one doctor). Until a patient is loaded, the token of
 * the record is used as the patient's name.
 */
function getPatients(recordTokens: string[], { DoctorPatientsList }: RootState): AnyPerson[] {
  const { data: patientRecords, patients } = DoctorPatientsList;
  return recordTokens.map((token) => patients[patientRecords[token]?.patient ?? ''] ?? { name: token });
}

const includesPerson = (people: AnyPerson[], searchedPerson: AnyPerson) =>
  people.some((person) => isSamePerson(searchedPerson, person));

/** Whether the basket is probably for all patients of a previous order. */
function isProbablyForSamePatients(previousOrder: OrderChoices, state: RootState): boolean {
  // These lists only contain the patients of doctors' prescriptions. Other items don't say for whom they are.
  const orderPatients = getPatients(previousOrder.tokens, state);
  const basketPatients = getPatients(getPatientTokens(state.Pharmacy.basket.prescriptions), state);
  if (orderPatients.length === 0 && basketPatients.length === 0) return true;

  if (orderPatients.length === 0) {
    const probableOrderPatient = { name: previousOrder.contactperson };
    return includesPerson(basketPatients, probableOrderPatient);
  }
  if (basketPatients.length === 0) {
    const probableBasketPatient = state.Account.details;
    return orderPatients.every((patient) => isSamePerson(patient, probableBasketPatient));
  }
  // The basket can also be for additional patients.
  return orderPatients.every((patient) => includesPerson(basketPatients, patient));
}

/**
 * Call this when the checkout opens. Resets the selected address and the selected discount ID cards if the basket no
 * longer contains medicines for all patients of the previous checkout.
 */
export function beginCheckout(): void {
  const state = store.getState();
  const { prescriptions } = state.Pharmacy.basket;
  const patientTokens = getPatientTokens(prescriptions);
  // A prescription without a token is a photo from the phone. The app does not know its patient.
  const photoPrescriptions = prescriptions.filter(({ token }) => !token);
  const photoPrescriptionIds = photoPrescriptions.map(({ prescriptionid }) => prescriptionid);
  const shouldKeepChoices = canKeepAddressAndDiscountIDs(patientTokens, photoPrescriptionIds, state);
  const resetChoices = shouldKeepChoices ? {} : { address: undefined, ids: undefined };
  store.dispatch(Pharmacy.setCheckoutCache({ tokens: patientTokens, photos: photoPrescriptionIds, ...resetChoices }));
}

function areAllReplaced(previousIds: string[], ids: string[]): boolean {
  if (previousIds.length === 0 || ids.length === 0) return false;
  return !ids.some((id) => previousIds.includes(id));
}

/**
 * The selected address and discount ID cards belong to the patients of the previous checkout. Returns whether the
 * basket is probably still for these patients.
 */
function canKeepAddressAndDiscountIDs(
  patientTokens: string[],
  photoPrescriptionIds: string[],
  state: RootState,
): boolean {
  const { basket, checkout: previousCheckout } = state.Pharmacy;
  const { tokens: previousPatientTokens, photos: previousPhotoPrescriptionIds = [] } = previousCheckout;
  const isFirstCheckout = !previousPatientTokens;
  if (isFirstCheckout) return true;

  // If all photos of prescriptions were replaced, the new photos can be for another patient. If a previous photo is
  // left, the new photos can be other pages of the same prescription.
  if (areAllReplaced(previousPhotoPrescriptionIds, photoPrescriptionIds)) return false;

  // Without a doctor's prescription in the previous basket, its patient is unknown.
  const isPreviousPatientUnknown = previousPatientTokens.length === 0;
  if (isPreviousPatientUnknown) {
    // A photo of a prescription, or a medicine without a prescription, can be for the same unknown patient.
    return photoPrescriptionIds.length > 0 || basket.nonprescription.length > 0;
  }
  const basketPatients = getPatients(patientTokens, state);
  const previousPatients = getPatients(previousPatientTokens, state);
  return previousPatients.every((patient) => includesPerson(basketPatients, patient));
}

/**
 * Returns the selected address. If none is selected, returns the default address, or else the address of the last order
 * for the same patients.
 */
export function selectDeliveryAddress(state: RootState): AddressEntry | undefined {
  const { entryObjects: addresses, defaultAddress } = state.AddressBook;
  const { checkout, lastOrders } = state.Pharmacy;
  const selectedAddress = getValueByKey(addresses, checkout.address);
  if (selectedAddress) return selectedAddress;
  // The patient has one default address for pharmacy orders and another one for home services.
  const defaultDeliveryAddress = defaultAddress?.pharmacy;
  if (defaultDeliveryAddress) return defaultDeliveryAddress;
  const previousOrder = lastOrders.find((order) => isProbablyForSamePatients(order, state));
  return getValueByKey(addresses, previousOrder?.address);
}

/** Finds the first order that was for the same patients and the same contact person as the current order. */
function findOrderForSamePeople(orders: OrderChoices[], state: RootState): OrderChoices | undefined {
  const contactPerson = { name: selectDeliveryAddress(state)?.contactperson };
  return orders.find(
    (order) => isSamePerson({ name: order.contactperson }, contactPerson) && isProbablyForSamePatients(order, state),
  );
}

/**
 * Returns the selected discount ID cards. If the patient hasn't selected any, returns the cards of the last order from
 * this phone for the same patients and contact person.
 */
export function selectLocalDiscountIDs(state: RootState) {
  const { checkout, lastOrders: ordersFromThisPhone } = state.Pharmacy;
  return checkout.ids ?? findOrderForSamePeople(ordersFromThisPhone, state)?.ids;
}

/**
 * Returns the discount ID cards of the last order for the same patients and contact person. Orders from this phone take
 * precedence over the other orders of the account.
 */
function getPreviousDiscountIDs(state: RootState): OrderChoices['ids'] {
  const { lastOrders: ordersFromThisPhone } = state.Pharmacy;
  const previousOrder =
    findOrderForSamePeople(ordersFromThisPhone, state) ??
    findOrderForSamePeople(selectPlacedOrderChoices(state), state);
  return previousOrder?.ids ?? [];
}

/**
 * Whether a saved card still has the name from the previous order. A card with another name belongs to another person.
 */
function hasSameOwner(savedCard: DiscountIDReference, previousName: string | undefined, { Profile }: RootState) {
  if (!previousName) return true;
  const currentName = Profile.idSets[savedCard.profileid]?.[savedCard.idsetid]?.name;
  return isSamePerson({ name: previousName }, { name: currentName });
}

/**
 * Returns the discount ID cards that the patient has selected. By default, returns the cards of the last order for the
 * same people, except cards that were deleted or now belong to another person.
 */
export function selectDiscountIDs(state: RootState): DiscountIDReference[] {
  const { ids: selectedCards } = state.Pharmacy.checkout;
  if (selectedCards) return selectedCards;

  const { idSetsIDs: savedCards } = state.Profile;
  const previousCards = getPreviousDiscountIDs(state);
  return previousCards.flatMap(({ idsetid: previousCardId, name: previousName }) => {
    const matchingCards = savedCards.filter((savedCard) => savedCard.idsetid === previousCardId);
    return matchingCards.filter((savedCard) => hasSameOwner(savedCard, previousName, state));
  });
}

/** Returns the choices for the current order. The app saves these choices as defaults for the next order. */
export function getOrderChoices(state: RootState): OrderChoices {
  const address = selectDeliveryAddress(state);
  const selectedCards = state.Pharmacy.checkout.ids?.map(({ profileid, idsetid }) => ({
    idsetid,
    name: state.Profile.idSets[profileid]?.[idsetid]?.name,
  }));
  const discountIDCards = selectedCards ?? getPreviousDiscountIDs(state);
  const patientTokens = getPatientTokens(state.Pharmacy.basket.prescriptions);
  return {
    tokens: patientTokens,
    address: address?._id,
    contactperson: address?.contactperson,
    ids: discountIDCards,
  };
}
