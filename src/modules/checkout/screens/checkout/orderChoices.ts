import type { RootState } from '@/core/store/rootReducer';
import { store } from '@/core/store/store';
import { getValueByKey } from '@/core/values';
import type { AddressEntry } from '@/modules/orders/addressBook/schemas';
import { type DiscountIDReference, type OrderChoices, Pharmacy } from '@/modules/orders/basket/actions';
import { isSamePerson } from '@/modules/queueTokens/people/patientNames';
import type { AnyPerson } from '@/modules/queueTokens/people/userMaker';

import { getPatientTokens, selectPlacedOrderChoices } from './placedOrders';

/** Until a patient is loaded, the token of the patient record replaces the name. */
function getPatients(recordTokens: string[], { DoctorPatientsList }: RootState): AnyPerson[] {
  const { data: patientRecords, patients } = DoctorPatientsList;
  return recordTokens.map((token) => patients[patientRecords[token]?.patient ?? ''] ?? { name: token });
}

const includesPerson = (people: AnyPerson[], searchedPerson: AnyPerson) =>
  people.some((person) => isSamePerson(searchedPerson, person));

function isProbablyForSamePatients(previousOrder: OrderChoices, state: RootState): boolean {
  // Only doctors' prescriptions say who the patient is.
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
  return orderPatients.every((patient) => includesPerson(basketPatients, patient));
}

/**
 * Call this when the checkout opens. If the basket is probably for other patients, resets the address and the discount
 * ID cards.
 */
export function beginCheckout(): void {
  const state = store.getState();
  const { prescriptions } = state.Pharmacy.basket;
  const patientTokens = getPatientTokens(prescriptions);
  // A prescription without a token is a photo from the phone. Its patient is unknown.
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

/** Whether the basket is probably still for the patients of the previous checkout. */
function canKeepAddressAndDiscountIDs(
  patientTokens: string[],
  photoPrescriptionIds: string[],
  state: RootState,
): boolean {
  const { basket, checkout: previousCheckout } = state.Pharmacy;
  const { tokens: previousPatientTokens, photos: previousPhotoPrescriptionIds = [] } = previousCheckout;
  const isFirstCheckout = !previousPatientTokens;
  if (isFirstCheckout) return true;

  // If all photos are new, assume another patient. If a previous photo is left, the new photos are probably other pages
  // of the same prescription.
  if (areAllReplaced(previousPhotoPrescriptionIds, photoPrescriptionIds)) return false;

  const isPreviousPatientUnknown = previousPatientTokens.length === 0;
  if (isPreviousPatientUnknown) {
    // Assume that photos, and medicines without a prescription, are for the same unknown patient.
    return photoPrescriptionIds.length > 0 || basket.nonprescription.length > 0;
  }
  const basketPatients = getPatients(patientTokens, state);
  const previousPatients = getPatients(previousPatientTokens, state);
  return previousPatients.every((patient) => includesPerson(basketPatients, patient));
}

export function selectDeliveryAddress(state: RootState): AddressEntry | undefined {
  const { entryObjects: addresses, defaultAddress } = state.AddressBook;
  const { checkout, lastOrders } = state.Pharmacy;
  const selectedAddress = getValueByKey(addresses, checkout.address);
  if (selectedAddress) return selectedAddress;
  // There is another default address for home services.
  const defaultDeliveryAddress = defaultAddress?.pharmacy;
  if (defaultDeliveryAddress) return defaultDeliveryAddress;
  const previousOrder = lastOrders.find((order) => isProbablyForSamePatients(order, state));
  return getValueByKey(addresses, previousOrder?.address);
}

function findOrderForSamePeople(orders: OrderChoices[], state: RootState): OrderChoices | undefined {
  const contactPerson = { name: selectDeliveryAddress(state)?.contactperson };
  return orders.find(
    (order) => isSamePerson({ name: order.contactperson }, contactPerson) && isProbablyForSamePatients(order, state),
  );
}

/** Returns the selected cards, or else the cards of the last order from this phone for the same people. */
export function selectLocalDiscountIDs(state: RootState) {
  const { checkout, lastOrders: ordersFromThisPhone } = state.Pharmacy;
  return checkout.ids ?? findOrderForSamePeople(ordersFromThisPhone, state)?.ids;
}

/** Orders from this phone take precedence over the other orders of the account. */
function getPreviousDiscountIDs(state: RootState): OrderChoices['ids'] {
  const { lastOrders: ordersFromThisPhone } = state.Pharmacy;
  const previousOrder =
    findOrderForSamePeople(ordersFromThisPhone, state) ??
    findOrderForSamePeople(selectPlacedOrderChoices(state), state);
  return previousOrder?.ids ?? [];
}

/** A card whose name has changed since the previous order belongs to another person. */
function hasSameOwner(savedCard: DiscountIDReference, previousName: string | undefined, { Profile }: RootState) {
  if (!previousName) return true;
  const currentName = Profile.idSets[savedCard.profileid]?.[savedCard.idsetid]?.name;
  return isSamePerson({ name: previousName }, { name: currentName });
}

/** Until the patient selects cards, the cards of a previous order for the same people are selected. */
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

/** Returns the choices to save as defaults for the next order. */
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
