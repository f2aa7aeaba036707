import type { NoFields } from '@/modules/forms/types';
import { cityFix, createMapLink } from '@/modules/orders/addressBook/addressText';
import { FulfillmentMode } from '@/modules/orders/constants';

import type { CheckoutForm } from './form';

/** The last word is the last name. A single word stands for both. */
function namesOf(contactperson = '') {
  const words = contactperson.trim().split(/\s+/);
  const lastname = words.pop() ?? '';
  return { lastname, firstname: words.join(' ') || lastname };
}

/** The contact person of an order that was sent so. */
export const getContactPerson = ({ firstname = '', lastname = '' }: Partial<ReturnType<typeof namesOf>>) =>
  firstname === lastname ? lastname : `${firstname} ${lastname}`;

/** The order as it is sent; nothing while address or pharmacy is missing. Coupons travel on the prescriptions. */
export function createCheckoutPayload(form: CheckoutForm, referrer: string[]) {
  const { address, partnerObj, discountIDs, coupons, tnc, ...unsent } = form;
  unsent satisfies NoFields;
  const entry = address.value;
  if (!entry || !partnerObj.value) return;
  return {
    partnercode: partnerObj.value.partnercode,
    ...namesOf(entry.contactperson),
    address: { city: cityFix(entry.city), buildingname: entry.landmark, roomnumber: '', street: entry.address },
    mobilenumber: entry.mobilenumber,
    googlemaplink: createMapLink(entry.pin),
    locationid: entry._id,
    locationconfirmed: entry.confirmed ?? false,
    fulfillmentmode: FulfillmentMode.delivery,
    ids: discountIDs.value ?? [],
    referrer,
    ...(coupons.hasSaxenda && { opt_in: { rezodir: !!tnc.agreementsObj.saxenda?.every(({ value }) => value) } }),
  };
}
