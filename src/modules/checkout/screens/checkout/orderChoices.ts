import type { RootState } from '@/core/store/rootReducer';
import { store } from '@/core/store/store';
import { getValueByKey } from '@/core/values';
import type { AddressEntry } from '@/modules/orders/addressBook/schemas';
import { type DiscountIDReference, type OrderChoices, Pharmacy } from '@/modules/orders/basket/actions';
import { isSamePerson } from '@/modules/queueTokens/people/patientNames';
import type { AnyPerson } from '@/modules/queueTokens/people/userMaker';

import { getPatientTokens, selectPlacedOrderChoices } from './placedOrders';

/**
 * Returns the patient of each patient record (a patient's data at one doctor). `tokens` identify the records. Until a
 * patient is loaded, the token is used as the patient's name.
 */
function getPatients(tokens: string[], { DoctorPatientsList }: RootState): AnyPerson[] {
  const { data: patientRecords, patients } = DoctorPatientsList;
  return tokens.map((token) => patients[patientRecords[token]?.patient ?? ''] ?? { name: token });
}

const includesAll = (people: AnyPerson[], searchedPeople: AnyPerson[]) =>
  searchedPeople.every((searchedPerson) => people.some((person) => isSamePerson(searchedPerson, person)));

/** Whether a previous order may have been for the same patients as the basket. */
function canBeForSamePatients({ tokens: orderTokens, contactperson }: OrderChoices, state: RootState): boolean {
  const basketTokens = getPatientTokens(state.Pharmacy.basket.prescriptions);
  const basketPatients = getPatients(basketTokens, state);
  const hasBasketPatients = basketPatients.length > 0;
  const hasOrderPrescriptions = orderTokens.length > 0;
  // Without prescriptions, the medicines are for the contact person. The basket's contact person isn't known yet, and
  // may be the same as in the order.
  if (!hasOrderPrescriptions && !hasBasketPatients) return true;
  const orderPatients = hasOrderPrescriptions ? getPatients(orderTokens, state) : [{ name: contactperson }];
  // Until the contact person is known, assume that the basket is for the account's owner.
  const possiblePatients = hasBasketPatients ? basketPatients : [state.Account.details];
  return includesAll(possiblePatients, orderPatients);
}

/**
 * Call this when the checkout opens. Resets the selected address and discount IDs if the basket has changed and no
 * longer contains anything for one of the previous patients.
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

/** Whether the basket still contains something for each patient of the previous checkout. */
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

  if (previousTokens.length > 0) {
    return includesAll(getPatients(basketTokens, state), getPatients(previousTokens, state));
  }
  // The previous patient is unknown, and so are the patients of photographed prescriptions and of items without a
  // prescription. If the basket contains any of these, it may be for the previous patient.
  return photoIDs.length > 0 || basket.nonprescription.length > 0;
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
  if (defaultAddress?.pharmacy) return defaultAddress.pharmacy;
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

  const { idSets, idSetsIDs: savedIDs } = state.Profile;
  const getNameOnID = ({ profileid, idsetid }: DiscountIDReference) => idSets[profileid]?.[idsetid]?.name;
  const findSavedIDs = ({ idsetid, name: previousName }: OrderChoices['ids'][number]) => {
    const matchingIDs = savedIDs.filter((savedID) => savedID.idsetid === idsetid);
    if (!previousName) return matchingIDs;
    // The patient may have changed the name on the ID since the previous order.
    return matchingIDs.filter((savedID) => isSamePerson({ name: previousName }, { name: getNameOnID(savedID) }));
  };
  return getPreviousDiscountIDs(state).flatMap(findSavedIDs);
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
