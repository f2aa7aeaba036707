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

function isForBasketPatients(previousOrder: OrderChoices, state: RootState): boolean {
  const { tokens: orderPatientTokens } = previousOrder;
  const orderPatients = getPatients(orderPatientTokens, state);
  const basketPatients = getPatients(getPatientTokens(state.Pharmacy.basket.prescriptions), state);
  // Without a doctor's prescription, the app doesn't know who the patient is.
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
 * Call this when the checkout opens. Deselects the address and the discount ID cards of the previous checkout, if that
 * checkout was probably for other patients.
 */
export function beginCheckout(): void {
  const state = store.getState();
  const { prescriptions } = state.Pharmacy.basket;
  const patientTokens = getPatientTokens(prescriptions);
  // A prescription without a token is a photo from the phone. Its patient is unknown.
  const photoPrescriptions = prescriptions.filter(({ token }) => !token);
  const photoPrescriptionIds = photoPrescriptions.map(({ prescriptionid }) => prescriptionid);
  const patientFields = { tokens: patientTokens, photos: photoPrescriptionIds };
  const canKeepChoices = canKeepAddressAndIDCards(patientTokens, photoPrescriptionIds, state);
  const noSelectedAddress = undefined;
  const noSelectedIDCards = undefined;
  const deselectedChoices = { address: noSelectedAddress, ids: noSelectedIDCards };
  const checkoutChanges = canKeepChoices ? patientFields : { ...patientFields, ...deselectedChoices };
  store.dispatch(Pharmacy.setCheckoutCache(checkoutChanges));
}

function areAllReplaced(previousIds: string[], ids: string[]): boolean {
  if (previousIds.length === 0 || ids.length === 0) return false;
  return !ids.some((id) => previousIds.includes(id));
}

/** Whether the basket is probably for the patients of the previous checkout. */
function canKeepAddressAndIDCards(patientTokens: string[], photoPrescriptionIds: string[], state: RootState): boolean {
  const { basket, checkout: previousCheckout } = state.Pharmacy;
  const { tokens: previousPatientTokens, photos: previousPhotoPrescriptionIds = [] } = previousCheckout;
  const isFirstCheckout = !previousPatientTokens;
  if (isFirstCheckout) return true;

  // If all photos are new, assume another patient. If a previous photo is left, the new photos are probably other pages
  // of the same prescription.
  if (areAllReplaced(previousPhotoPrescriptionIds, photoPrescriptionIds)) return false;

  const hadOnlyItemsWithoutPatient = previousPatientTokens.length === 0;
  if (hadOnlyItemsWithoutPatient) {
    const hasPhotoPrescription = photoPrescriptionIds.length > 0;
    const hasMedicineWithoutPrescription = basket.nonprescription.length > 0;
    // If the basket has such items again, assume that they are for the same patient.
    const hasItemWithoutPatient = hasPhotoPrescription || hasMedicineWithoutPrescription;
    return hasItemWithoutPatient;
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
  const previousOrder = lastOrders.find((order) => isForBasketPatients(order, state));
  return getValueByKey(addresses, previousOrder?.address);
}

/** Finds an order that had the same contact person and was for patients of the current basket. */
function findSimilarOrder(orders: OrderChoices[], state: RootState): OrderChoices | undefined {
  const contactPerson = { name: selectDeliveryAddress(state)?.contactperson };
  return orders.find(
    (order) => isSamePerson({ name: order.contactperson }, contactPerson) && isForBasketPatients(order, state),
  );
}

/** Returns the selected discount ID cards, or the cards of an order from this phone for the same patients. */
export function selectLocalIDCards(state: RootState) {
  const { checkout, lastOrders: ordersFromThisPhone } = state.Pharmacy;
  return checkout.ids ?? findSimilarOrder(ordersFromThisPhone, state)?.ids;
}

/** Orders from this phone take precedence over the other orders of the account. */
function getPreviousIDCards(state: RootState): OrderChoices['ids'] {
  const { lastOrders: ordersFromThisPhone } = state.Pharmacy;
  const previousOrder =
    findSimilarOrder(ordersFromThisPhone, state) ?? findSimilarOrder(selectPlacedOrderChoices(state), state);
  return previousOrder?.ids ?? [];
}

/** The patient may have changed the name on a saved ID card since the previous order. */
function hasSameOwner(savedCard: DiscountIDReference, previousOwnerName: string | undefined, { Profile }: RootState) {
  if (!previousOwnerName) return true;
  const ownerName = Profile.idSets[savedCard.profileid]?.[savedCard.idsetid]?.name;
  return isSamePerson({ name: previousOwnerName }, { name: ownerName });
}

/** Returns the selected discount ID cards, or the cards of a previous order for the same patients. */
export function selectIDCards(state: RootState): DiscountIDReference[] {
  const { ids: selectedCards } = state.Pharmacy.checkout;
  if (selectedCards) return selectedCards;

  const { idSetsIDs: savedCards } = state.Profile;
  const previousCards = getPreviousIDCards(state);
  // Leave out cards that were deleted or now belong to another person.
  return previousCards.flatMap(({ idsetid, name: previousOwnerName }) =>
    savedCards.filter(
      (savedCard) => savedCard.idsetid === idsetid && hasSameOwner(savedCard, previousOwnerName, state),
    ),
  );
}

/** Returns the choices to save as defaults for the next order. */
export function getOrderChoices(state: RootState): OrderChoices {
  const address = selectDeliveryAddress(state);
  const { ids: selectedCards } = state.Pharmacy.checkout;
  const selectedCardsWithNames = selectedCards?.map(({ profileid, idsetid: cardId }) => ({
    idsetid: cardId,
    name: state.Profile.idSets[profileid]?.[cardId]?.name,
  }));
  const idCards = selectedCardsWithNames ?? getPreviousIDCards(state);
  const patientTokens = getPatientTokens(state.Pharmacy.basket.prescriptions);
  return {
    tokens: patientTokens,
    address: address?._id,
    contactperson: address?.contactperson,
    ids: idCards,
  };
}
