import type { FormItems } from '@/modules/forms/types';
import { TNCDataTypes } from '@/modules/modals/terms/constants';
import { cityFix, mapLinkOf } from '@/modules/orders/addressBook/addressText';
import { defaultPharmacies, FulfillmentMode } from '@/modules/orders/constants';
import { availableDefaultRedeemables, hasAvailableDefaultRedeemables } from '@/modules/wallet/coupons';

import { uploadIDsOf } from '../discountIDs/idSets';
import type { FormFields, Shared } from './definition';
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

export function orderOf(data: FormItems) {
  const value = (id: keyof typeof FormFields) => data[id]?.value;
  const names: string[] = (value('contactperson') ?? '').split(' ');
  const discount = value('scpwdid');
  const pin = value('googlemaplink')?.coordinates;
  const lines: Line[] = value('addotheritems') ?? [];
  return {
    lastname: names.at(-1),
    firstname: names.slice(0, -1).join(' '),
    mobilenumber: value('mobilenumber'),
    partnercode: value('processedby')?.pharmacy,
    remarks: '',
    fulfillmentmode: FulfillmentMode.delivery,
    address: {
      city: cityFix(value('city')),
      street: value('street') ?? '',
      buildingname: value('buildingname') ?? '',
      roomnumber: '',
    },
    googlemaplink: mapLinkOf(pin && { lat: pin.latitude, lon: pin.longitude }),
    prescriptions: listOf(data).map(prescriptionOf),
    ids: uploadIDsOf(data[`discount__${discount}`]?.value ?? [], discount),
    orderData: lines.filter(isComplete).map(lineOf),
  };
}

/** The same order as a redemption of its coupons; nothing where none can be used any more. */
export function redemptionOf({ address, ...order }: MedicineOrderPayload, data: FormItems, shared: Shared) {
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
