import type { NoFields } from '@/modules/forms/types';
import { cityFix, createMapLink } from '@/modules/orders/addressBook/addressText';
import { FulfillmentMode } from '@/modules/orders/constants';

import type { CheckoutForm } from './form';

type Names = { firstname: string; lastname: string };

/** The last word is the last name. A name with only one word becomes both the first and the last name. */
function splitName(fullName = ''): Names {
  const words = fullName.trim().split(/\s+/);
  const lastname = words.pop() ?? '';
  const firstname = words.join(' ') || lastname;
  return { lastname, firstname };
}

export function getContactPerson({ firstname = '', lastname = '' }: Partial<Names>): string {
  // `splitName` uses a single word as both the first and the last name.
  const isSingleWord = firstname === lastname;
  return isSingleWord ? lastname : `${firstname} ${lastname}`;
}

/** The order doesn't contain the coupons, because they are saved with the prescriptions. */
export function createCheckoutPayload(form: CheckoutForm, referrer: string[]) {
  const { address: addressField, partnerObj, discountIDs, coupons, tnc: termsField, ...otherFields } = form;
  // Causes a type error if a new form field is missing above.
  otherFields satisfies NoFields;
  const address = addressField.value;
  const pharmacy = partnerObj.value;
  if (!address || !pharmacy) return undefined;

  // "saxenda" is the id of the Rezodir programme.
  const hasRezodirCoupon = coupons.hasSaxenda;
  const rezodirAgreements = termsField.agreementsObj.saxenda;
  const joinsRezodirProgramme = !!rezodirAgreements?.every(({ value: isAccepted }) => isAccepted);
  return {
    partnercode: pharmacy.partnercode,
    ...splitName(address.contactperson),
    address: {
      city: cityFix(address.city),
      buildingname: address.landmark,
      roomnumber: '',
      street: address.address,
    },
    mobilenumber: address.mobilenumber,
    googlemaplink: createMapLink(address.pin),
    locationid: address._id,
    locationconfirmed: address.confirmed ?? false,
    fulfillmentmode: FulfillmentMode.delivery,
    ids: discountIDs.value ?? [],
    referrer,
    ...(hasRezodirCoupon && { opt_in: { rezodir: joinsRezodirProgramme } }),
  };
}
