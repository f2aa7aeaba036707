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

/** Whether the basket may be for all patients of a previous order. */
function canBeForSamePatients({ tokens: orderTokens, contactperson }: OrderChoices, state: RootState): boolean {
  const basketTokens = getPatientTokens(state.Pharmacy.basket.prescriptions);
  const hasOrderPrescriptions = orderTokens.length > 0;
  const hasBasketPrescriptions = basketTokens.length > 0;
  // Without prescriptions, the patients can't be compared, so they may be the same.
  if (!hasOrderPrescriptions && !hasBasketPrescriptions) return true;

  // An order without prescriptions was for its contact person.
  const orderPatients = hasOrderPrescriptions ? getPatients(orderTokens, state) : [{ name: contactperson }];
  // The contact person of the basket isn't known yet. Assume that a basket without prescriptions is for the account's
  // owner.
  const basketPatients = hasBasketPrescriptions ? getPatients(basketTokens, state) : [state.Account.details];
  return orderPatients.every((patient) => includesPerson(basketPatients, patient));
}

/**
 * Call this when the checkout opens. Resets the selected address and discount IDs if the basket no longer contains
 * medicines for all patients of the previous checkout.
 */
export function beginCheckout(): void {
  const state = store.getState();
  const { prescriptions } = state.Pharmacy.basket;
  const tokens = getPatientTokens(prescriptions);
  // A prescription without a token is a photo from the phone. The app does not know its patient.
  const photoPrescriptions = prescriptions.filter(({ token }) => !token);
  const photoIDs = photoPrescriptions.map(({ prescriptionid }) => prescriptionid);
  const shouldKeepChoices = canKeepAddressAndDiscountIDs(tokens, photoIDs, state);
  const resetChoices = shouldKeepChoices ? {} : { address: undefined, ids: undefined };
  store.dispatch(Pharmacy.setCheckoutCache({ tokens, photos: photoIDs, ...resetChoices }));
}

function areAllPhotosReplaced(previousPhotoIDs: string[], photoIDs: string[]): boolean {
  if (previousPhotoIDs.length === 0 || photoIDs.length === 0) return false;
  return !photoIDs.some((photoID) => previousPhotoIDs.includes(photoID));
}

/** Whether the basket can contain medicines for each patient of the previous checkout. */
function canKeepAddressAndDiscountIDs(basketTokens: string[], photoIDs: string[], state: RootState): boolean {
  const { basket, checkout } = state.Pharmacy;
  const { tokens: previousTokens, photos: previousPhotoIDs = [] } = checkout;
  const isFirstCheckout = !previousTokens;
  if (isFirstCheckout) return true;

  // If all photos of prescriptions were replaced, the new photos can be for another patient. If a previous photo is
  // left, the new photos can be other pages of the same prescription.
  if (areAllPhotosReplaced(previousPhotoIDs, photoIDs)) return false;

  const isPreviousPatientUnknown = previousTokens.length === 0;
  if (isPreviousPatientUnknown) {
    // Photos, and medicines without a prescription, can be for any patient, including the previous patient.
    return photoIDs.length > 0 || basket.nonprescription.length > 0;
  }
  const basketPatients = getPatients(basketTokens, state);
  const previousPatients = getPatients(previousTokens, state);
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
  const previousOrder = lastOrders.find((order) => canBeForSamePatients(order, state));
  return getValueByKey(addresses, previousOrder?.address);
}

/** Finds the first order that was for the same patients and the same contact person as the current order. */
function findMatchingOrder(orders: OrderChoices[], state: RootState): OrderChoices | undefined {
  const contactPerson = { name: selectDeliveryAddress(state)?.contactperson };
  return orders.find(
    (order) => isSamePerson({ name: order.contactperson }, contactPerson) && canBeForSamePatients(order, state),
  );
}

/**
 * Returns the selected discount IDs (ID cards that give a discount). If the patient hasn't selected any, returns the
 * discount IDs of the last matching order from this phone.
 */
export function selectLocalDiscountIDs(state: RootState) {
  const { checkout, lastOrders: ordersFromThisPhone } = state.Pharmacy;
  return checkout.ids ?? findMatchingOrder(ordersFromThisPhone, state)?.ids;
}

/**
 * Returns the discount IDs of the last matching order. Orders from this phone take precedence over the other orders of
 * the account.
 */
function getPreviousDiscountIDs(state: RootState): OrderChoices['ids'] {
  const previousOrder =
    findMatchingOrder(state.Pharmacy.lastOrders, state) ?? findMatchingOrder(selectPlacedOrderChoices(state), state);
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
 * Returns the selected discount IDs. By default, returns the discount IDs of the last matching order, except cards that
 * were deleted or now belong to another person.
 */
export function selectDiscountIDs(state: RootState): DiscountIDReference[] {
  const { ids: selectedCards } = state.Pharmacy.checkout;
  if (selectedCards) return selectedCards;

  const { idSetsIDs: savedCards } = state.Profile;
  return getPreviousDiscountIDs(state).flatMap(({ idsetid, name }) => {
    const matchingCards = savedCards.filter((savedCard) => savedCard.idsetid === idsetid);
    return matchingCards.filter((savedCard) => hasSameOwner(savedCard, name, state));
  });
}

/** Returns the choices for the current order. The app saves these choices as defaults for the next order. */
export function getOrderChoices(state: RootState): OrderChoices {
  const address = selectDeliveryAddress(state);
  const selectedDiscountIDs = state.Pharmacy.checkout.ids?.map(({ profileid, idsetid }) => ({
    idsetid,
    name: state.Profile.idSets[profileid]?.[idsetid]?.name,
  }));
  return {
    tokens: getPatientTokens(state.Pharmacy.basket.prescriptions),
    address: address?._id,
    contactperson: address?.contactperson,
    ids: selectedDiscountIDs ?? getPreviousDiscountIDs(state),
  };
}
