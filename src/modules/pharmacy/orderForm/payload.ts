import type { NoFields } from '@/modules/forms/types';
import { TNCDataTypes } from '@/modules/modals/terms/constants';
import { cityFix, createMapLink } from '@/modules/orders/addressBook/addressText';
import { defaultPharmacies, FulfillmentMode } from '@/modules/orders/constants';
import { availableDefaultRedeemables, hasAvailableDefaultRedeemables } from '@/modules/wallet/coupons';

import { getUploadIDs } from '../discountIDs/idSets';
import type { SharedData } from './definition';
import type { MedicineItems } from './formItems';
import { areAllAccepted } from './items/useProcessingPharmacy';
import { isComplete, type OtherItem } from './otherItems';
import { getPrescriptions, type Prescription } from './prescriptionList';

export type MedicineOrderPayload = ReturnType<typeof createOrderPayload>;

const sourceOf = ({ token }: Prescription) => (token ? 'brv' : 'custom');

function prescriptionOf(entry: Prescription) {
  const { uploadid, token, coupons, partialInfo } = entry;
  const partial = !partialInfo.isGetAll || (hasAvailableDefaultRedeemables(coupons) && !partialInfo.toIncludeOthers);
  return { source: sourceOf(entry), uploadid, partial, token, remarks: (partial && partialInfo.partialText) || '' };
}

const lineOf = ({ item, quantity }: OtherItem) => ({
  quantity: Number(quantity.match(/\d+/)?.[0] ?? 0),
  name: item,
  form: quantity.split(' ')[1] || quantity,
  remarks: quantity,
});

export function createOrderPayload(data: MedicineItems) {
  const { contactperson, mobilenumber, street, city, googlemaplink, buildingname, processedby, ...others } = data;
  const { addotheritems, __internalPrescriptionsList, scpwdid, discount__pwd, discount__sc, ...unsent } = others;
  unsent satisfies NoFields;
  const names = (contactperson?.value ?? '').split(' ');
  const discount = scpwdid?.value;
  const pin = googlemaplink?.value?.coordinates;
  const lines = addotheritems?.value ?? [];
  return {
    lastname: names.at(-1),
    firstname: names.slice(0, -1).join(' '),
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
    googlemaplink: createMapLink(pin && { lat: pin.latitude, lon: pin.longitude }),
    prescriptions: getPrescriptions(data).map(prescriptionOf),
    ids: getUploadIDs((discount && data[`discount__${discount}`]?.value) || [], discount),
    orderData: lines.filter(isComplete).map(lineOf),
  };
}

/** The same order as a redemption of its coupons; nothing where none can be used any more. */
export function createCouponOrderPayload(
  { address, ...order }: MedicineOrderPayload,
  data: MedicineItems,
  shared: SharedData,
) {
  const coupons = getPrescriptions(data).flatMap((entry) =>
    availableDefaultRedeemables(entry.coupons).map(({ couponid }) => ({
      couponid,
      fileid: entry.uploadid,
      source: sourceOf(entry),
      availmentcode: 'VXPH',
    })),
  );
  if (!shared.hasDefaultRedeemables || !coupons.length) return;
  return {
    ...order,
    partnercode: defaultPharmacies.VX_PHARMACY2,
    deliveryaddress: address,
    coupons,
    branchName: 'DIDazedizu',
    opt_in: shared.hasSaxenda ? { rezodir: areAllAccepted(data.processedby?.value, TNCDataTypes.saxenda) } : undefined,
  };
}
