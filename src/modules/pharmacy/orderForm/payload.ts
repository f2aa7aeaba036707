import type { NoFields } from '@/modules/forms/types';
import { TNCDataTypes } from '@/modules/modals/terms/constants';
import { cityFix, createMapLink } from '@/modules/orders/addressBook/addressText';
import { defaultPharmacies, FulfillmentMode } from '@/modules/orders/constants';
import { availableDefaultRedeemables, hasAvailableDefaultRedeemables } from '@/modules/wallet/coupons';

import { uploadIDsOf } from '../discountIDs/idSets';
import type { Shared } from './definition';
import type { MedicineItems } from './formItems';
import { areAllTicked } from './items/useProcessingPharmacy';
import { isComplete, type Line } from './otherItems';
import { listOf, type Prescription } from './prescriptionList';

export type MedicineOrderPayload = ReturnType<typeof orderOf>;

const sourceOf = ({ token }: Prescription) => (token ? 'brv' : 'custom');

function prescriptionOf(entry: Prescription) {
  const { uploadid, token, coupons, partialInfo } = entry;
  const partial = !partialInfo.isGetAll || (hasAvailableDefaultRedeemables(coupons) && !partialInfo.toIncludeOthers);
  return { source: sourceOf(entry), uploadid, partial, token, remarks: (partial && partialInfo.partialText) || '' };
}

const lineOf = ({ item, quantity }: Line) => ({
  quantity: Number(quantity.match(/\d+/)?.[0] ?? 0),
  name: item,
  form: quantity.split(' ')[1] || quantity,
  remarks: quantity,
});

export function orderOf(data: MedicineItems) {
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
    prescriptions: listOf(data).map(prescriptionOf),
    ids: uploadIDsOf((discount && data[`discount__${discount}`]?.value) || [], discount),
    orderData: lines.filter(isComplete).map(lineOf),
  };
}

/** The same order as a redemption of its coupons; nothing where none can be used any more. */
export function redemptionOf({ address, ...order }: MedicineOrderPayload, data: MedicineItems, shared: Shared) {
  const coupons = listOf(data).flatMap((entry) =>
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
    opt_in: shared.hasSaxenda ? { rezodir: areAllTicked(data.processedby?.value, TNCDataTypes.saxenda) } : undefined,
  };
}
