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

/** Whether a previous order may have been for the same patients as the basket. */
function canBeForSamePatients({ tokens: orderTokens, contactperson }: OrderChoices, state: RootState): boolean {
  const hasOrderPrescriptions = orderTokens.length > 0;
  // Medicines without a prescription are for the contact person.
  const orderPatients = hasOrderPrescriptions ? getPatients(orderTokens, state) : [{ name: contactperson }];
  const basketTokens = getPatientTokens(state.Pharmacy.basket.prescriptions);
  if (basketTokens.length > 0) {
    const basketPatients = getPatients(basketTokens, state);
    return orderPatients.every((patient) => includesPerson(basketPatients, patient));
  }

  // The basket is also for a contact person, who isn't known yet and may be the same person.
  if (!hasOrderPrescriptions) return true;
  // To compare the basket with the patients of prescriptions, assume that it is for the account's owner.
  const accountOwner = state.Account.details;
  return orderPatients.every((patient) => isSamePerson(patient, accountOwner));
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
  const resetChoices = canKeepChoices(tokens, photoIDs, state) ? {} : { address: undefined, ids: undefined };
  store.dispatch(Pharmacy.setCheckoutCache({ tokens, photos: photoIDs, ...resetChoices }));
}

/** Whether the basket may still contain medicines for each patient of the previous checkout. */
function canKeepChoices(basketTokens: string[], photoIDs: string[], state: RootState): boolean {
  const { basket, checkout } = state.Pharmacy;
  const { tokens: previousTokens, photos: previousPhotoIDs = [] } = checkout;
  const isFirstCheckout = !previousTokens;
  if (isFirstCheckout) return true;

  // If the basket still contains one of the previous photos, new photos can be other pages of the same prescription.
  const hasPhotosBeforeAndNow = photoIDs.length > 0 && previousPhotoIDs.length > 0;
  const isPreviousPhotoLeft = photoIDs.some((photoID) => previousPhotoIDs.includes(photoID));
  const areAllPhotosReplaced = hasPhotosBeforeAndNow && !isPreviousPhotoLeft;
  if (areAllPhotosReplaced) return false;

  const arePreviousPatientsKnown = previousTokens.length > 0;
  if (arePreviousPatientsKnown) {
    const basketPatients = getPatients(basketTokens, state);
    const previousPatients = getPatients(previousTokens, state);
    return previousPatients.every((patient) => includesPerson(basketPatients, patient));
  }
  // The app doesn't know the patients of photos and of items without a prescription. If the basket contains any of
  // these, they may be for the previous patient.
  const hasItemsForUnknownPatient = photoIDs.length > 0 || basket.nonprescription.length > 0;
  return hasItemsForUnknownPatient;
}

/**
 * Returns the address that the patient has selected. By default, returns the default address or, if there is none, the
 * address of the last order for the same patients.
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
 * Returns the selected discount IDs. By default, returns the IDs of the last order from this phone for the same
 * patients and contact person. If there is no such order, returns undefined. The account's orders must then be fetched
 * to find the last IDs.
 */
export const selectLocalDiscountIDs = (state: RootState) =>
  state.Pharmacy.checkout.ids ?? findMatchingOrder(state.Pharmacy.lastOrders, state)?.ids;

/**
 * Returns the discount IDs of the last order for the same patients and contact person. Orders from this phone take
 * precedence over the other orders of the account.
 */
function getPreviousDiscountIDs(state: RootState): OrderChoices['ids'] {
  const previousOrder =
    findMatchingOrder(state.Pharmacy.lastOrders, state) ?? findMatchingOrder(selectPlacedOrderChoices(state), state);
  return previousOrder?.ids ?? [];
}

/**
 * Returns the selected discount IDs. By default, returns the IDs of the last order for the same patients, except IDs
 * that were deleted or that now belong to another person.
 */
export function selectDiscountIDs(state: RootState): DiscountIDReference[] {
  const { ids: selectedIDs } = state.Pharmacy.checkout;
  if (selectedIDs) return selectedIDs;

  const { idSets, idSetsIDs: savedDiscountIDs } = state.Profile;
  const getCurrentName = ({ profileid, idsetid }: DiscountIDReference) => idSets[profileid]?.[idsetid]?.name;
  const findSavedDiscountIDs = (previousDiscountID: OrderChoices['ids'][number]) => {
    const { idsetid: previousKey, name: previousName } = previousDiscountID;
    const matchingDiscountIDs = savedDiscountIDs.filter(({ idsetid }) => idsetid === previousKey);
    if (!previousName) return matchingDiscountIDs;
    // If the name on a discount ID has changed since the previous order, the ID now belongs to another person.
    return matchingDiscountIDs.filter((discountID) =>
      isSamePerson({ name: previousName }, { name: getCurrentName(discountID) }),
    );
  };
  return getPreviousDiscountIDs(state).flatMap(findSavedDiscountIDs);
}

/** Returns the choices for the current order. The app saves these choices as defaults for the next order. */
export function getOrderChoices(state: RootState): OrderChoices {
  const address = selectDeliveryAddress(state);
  const selectedIDs = state.Pharmacy.checkout.ids?.map(({ profileid, idsetid }) => ({
    idsetid,
    name: state.Profile.idSets[profileid]?.[idsetid]?.name,
  }));
  return {
    tokens: getPatientTokens(state.Pharmacy.basket.prescriptions),
    address: address?._id,
    contactperson: address?.contactperson,
    ids: selectedIDs ?? getPreviousDiscountIDs(state),
  };
}
