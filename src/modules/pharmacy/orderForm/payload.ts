import type { NoFields } from '@/modules/forms/types';
import { TNCDataTypes } from '@/modules/modals/terms/constants';
import { cityFix, createMapLink } from '@/modules/orders/addressBook/addressText';
import { defaultPharmacies, FulfillmentMode } from '@/modules/orders/constants';
import { availableDefaultRedeemables, hasAvailableDefaultRedeemables } from '@/modules/wallet/programmeCoupons';

import { getUploadIDs } from '../discountIDs/idSets';
import type { SharedData } from './definition';
import type { MedicineItems } from './formItems';
import { areAllAccepted } from './items/useProcessingPharmacy';
import { isComplete, type TypedMedicine } from './otherItems';
import { getPrescriptions, type Prescription } from './prescriptionList';

export type MedicineOrderPayload = ReturnType<typeof createOrderPayload>;

/** Returns "brv" for a file from a doctor and "custom" for a file from the patient's phone. */
const getSource = ({ token }: Prescription) => (token ? 'brv' : 'custom');

function createPrescriptionPayload(prescription: Prescription) {
  const { uploadid, token, coupons, partialInfo } = prescription;
  const isOnlyForCoupons = hasAvailableDefaultRedeemables(coupons) && !partialInfo.toIncludeOthers;
  const isPartial = !partialInfo.isGetAll || isOnlyForCoupons;
  const remarks = isPartial ? partialInfo.partialText || '' : '';
  return { source: getSource(prescription), uploadid, partial: isPartial, token, remarks };
}

/** Splits a typed text such as "10 tablets" into the quantity 10 and the dosage form "tablets". */
function createItemPayload({ item: name, quantity: typedQuantity }: TypedMedicine) {
  const [firstNumber] = typedQuantity.match(/\d+/) ?? [];
  const [, secondWord] = typedQuantity.split(' ');
  return {
    quantity: Number(firstNumber ?? 0),
    name,
    // Without a second word, the back end gets the whole text as the dosage form.
    form: secondWord || typedQuantity,
    remarks: typedQuantity,
  };
}

export function createOrderPayload(formItems: MedicineItems) {
  const { contactperson, mobilenumber, street, city, googlemaplink, buildingname, processedby, ...otherFields } =
    formItems;
  const { addotheritems, __internalPrescriptionsList, scpwdid, discount__pwd, discount__sc, ...unsentItems } =
    otherFields;
  // This line doesn't compile if a new form field is neither sent nor left out explicitly.
  unsentItems satisfies NoFields;

  const contactNames = (contactperson?.value ?? '').split(' ');
  const coordinates = googlemaplink?.value?.coordinates;
  const discountType = scpwdid?.value;
  const discountIDs = discountType ? formItems[`discount__${discountType}`]?.value : undefined;
  const typedMedicines = addotheritems?.value ?? [];
  return {
    lastname: contactNames.at(-1),
    firstname: contactNames.slice(0, -1).join(' '),
    mobilenumber: mobilenumber?.value ?? undefined,
    partnercode: processedby?.value?.pharmacy,
    remarks: '',
    fulfillmentmode: FulfillmentMode.delivery,
    address: {
      city: cityFix(city?.value),
      street: street?.value ?? '',
      buildingname: buildingname?.value ?? '',
      roomnumber: '',
    },
    googlemaplink: createMapLink(coordinates && { lat: coordinates.latitude, lon: coordinates.longitude }),
    prescriptions: getPrescriptions(formItems).map(createPrescriptionPayload),
    ids: getUploadIDs(discountIDs ?? [], discountType),
    orderData: typedMedicines.filter(isComplete).map(createItemPayload),
  };
}

/** Creates an order that redeems the coupons of its prescriptions. Returns undefined if no coupon is usable. */
export function createCouponOrderPayload(
  order: MedicineOrderPayload,
  formItems: MedicineItems,
  sharedData: SharedData,
) {
  const coupons = getPrescriptions(formItems).flatMap((prescription) =>
    availableDefaultRedeemables(prescription.coupons).map(({ couponid }) => ({
      couponid,
      fileid: prescription.uploadid,
      source: getSource(prescription),
      availmentcode: 'VXPH',
    })),
  );
  if (!sharedData.hasDefaultRedeemables || !coupons.length) return undefined;

  const { address, ...orderFields } = order;
  const joinsRezodirProgramme = areAllAccepted(formItems.processedby?.value, TNCDataTypes.saxenda);
  return {
    ...orderFields,
    partnercode: defaultPharmacies.VX_PHARMACY2,
    deliveryaddress: address,
    coupons,
    branchName: 'DIDazedizu',
    opt_in: sharedData.hasSaxenda ? { rezodir: joinsRezodirProgramme } : undefined,
  };
}
