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
  // Photos of prescriptions and other medicines don't say who the patient is, so each list can be empty.
  const orderPatients = getPatients(previousOrder.tokens, state);
  const basketPatients = getPatients(getPatientTokens(state.Pharmacy.basket.prescriptions), state);
  const isOrderPatientUnknown = orderPatients.length === 0;
  const isBasketPatientUnknown = basketPatients.length === 0;
  if (isOrderPatientUnknown && isBasketPatientUnknown) return true;

  if (isOrderPatientUnknown) {
    // Assume that the order was for its contact person.
    const contactPerson = { name: previousOrder.contactperson };
    return includesPerson(basketPatients, contactPerson);
  }
  if (isBasketPatientUnknown) {
    // Assume that the basket is for the account's owner.
    const accountOwner = state.Account.details;
    return orderPatients.every((patient) => isSamePerson(patient, accountOwner));
  }
  // The basket is allowed to have additional patients.
  return orderPatients.every((patient) => includesPerson(basketPatients, patient));
}

/**
 * Call this when the checkout opens. Deselects the address and discount IDs of the previous checkout, if that checkout
 * was probably for other patients.
 */
export function beginCheckout(): void {
  const state = store.getState();
  const { prescriptions } = state.Pharmacy.basket;
  const patientTokens = getPatientTokens(prescriptions);
  // A prescription without a token is a photo from the phone. Its patient is unknown.
  const photoPrescriptions = prescriptions.filter(({ token }) => !token);
  const photoPrescriptionIds = photoPrescriptions.map(({ prescriptionid }) => prescriptionid);
  const patientFields = { tokens: patientTokens, photos: photoPrescriptionIds };
  const canKeepChoices = canKeepAddressAndDiscountIDs(patientTokens, photoPrescriptionIds, state);
  const checkoutChanges = canKeepChoices ? patientFields : { ...patientFields, address: undefined, ids: undefined };
  store.dispatch(Pharmacy.setCheckoutCache(checkoutChanges));
}

function areAllReplaced(previousIds: string[], ids: string[]): boolean {
  if (previousIds.length === 0 || ids.length === 0) return false;
  return !ids.some((id) => previousIds.includes(id));
}

/** The address and discount IDs of the previous checkout are kept if the basket is probably for the same patients. */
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
    // Assume that photos, and medicines without a prescription, are still for this patient.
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
  const defaultDeliveryAddress = defaultAddress?.pharmacy;
  if (defaultDeliveryAddress) return defaultDeliveryAddress;
  const previousOrder = lastOrders.find((order) => isProbablyForSamePatients(order, state));
  return getValueByKey(addresses, previousOrder?.address);
}

/** Finds an order that had the same contact person as the current order, and probably the same patients. */
function findSimilarOrder(orders: OrderChoices[], state: RootState): OrderChoices | undefined {
  const contactPerson = { name: selectDeliveryAddress(state)?.contactperson };
  return orders.find(
    (order) => isSamePerson({ name: order.contactperson }, contactPerson) && isProbablyForSamePatients(order, state),
  );
}

/** Returns the selected discount IDs. By default, these are the discount IDs of a similar order from this phone. */
export function selectLocalDiscountIDs(state: RootState) {
  const { checkout, lastOrders: ordersFromThisPhone } = state.Pharmacy;
  return checkout.ids ?? findSimilarOrder(ordersFromThisPhone, state)?.ids;
}

/** Orders from this phone take precedence over the other orders of the account. */
function getPreviousDiscountIDs(state: RootState): OrderChoices['ids'] {
  const { lastOrders: ordersFromThisPhone } = state.Pharmacy;
  const previousOrder =
    findSimilarOrder(ordersFromThisPhone, state) ?? findSimilarOrder(selectPlacedOrderChoices(state), state);
  return previousOrder?.ids ?? [];
}

/** A discount ID whose name has changed since the previous order belongs to another person. */
function hasSameOwner(savedID: DiscountIDReference, previousOwnerName: string | undefined, { Profile }: RootState) {
  if (!previousOwnerName) return true;
  const ownerName = Profile.idSets[savedID.profileid]?.[savedID.idsetid]?.name;
  return isSamePerson({ name: previousOwnerName }, { name: ownerName });
}

/** Returns the selected discount IDs. By default, these are the discount IDs of a similar previous order. */
export function selectDiscountIDs(state: RootState): DiscountIDReference[] {
  const { ids: selectedIDs } = state.Pharmacy.checkout;
  if (selectedIDs) return selectedIDs;

  const { idSetsIDs: savedIDs } = state.Profile;
  const previousIDs = getPreviousDiscountIDs(state);
  // Leave out previous IDs that were deleted or now belong to another person.
  return previousIDs.flatMap(({ idsetid, name: previousOwnerName }) =>
    savedIDs.filter((savedID) => savedID.idsetid === idsetid && hasSameOwner(savedID, previousOwnerName, state)),
  );
}

/** Returns the choices to save as defaults for the next order. */
export function getOrderChoices(state: RootState): OrderChoices {
  const address = selectDeliveryAddress(state);
  const selectedIDs = state.Pharmacy.checkout.ids?.map(({ profileid, idsetid }) => ({
    idsetid,
    name: state.Profile.idSets[profileid]?.[idsetid]?.name,
  }));
  const discountIDs = selectedIDs ?? getPreviousDiscountIDs(state);
  const patientTokens = getPatientTokens(state.Pharmacy.basket.prescriptions);
  return {
    tokens: patientTokens,
    address: address?._id,
    contactperson: address?.contactperson,
    ids: discountIDs,
  };
}
