import type { AddressEntry } from '@/modules/orders/addressBook/schemas';
import type { ByPartner } from '@/modules/orders/partners/constants';
import { isDIDazedizu, isDIDazedizuSaxenda } from '@/modules/orders/pharmacyRules';
import type { ProgrammeCoupon } from '@/modules/wallet/programmeCoupons';
import { hasSaxenda } from '@/modules/wallet/programmes/programmeChecks';

import type { CheckoutForm } from './form';

/** For each partner code, a function that checks whether the partner delivers to a city. */
const partnerAddressSupport: ByPartner<typeof isDIDazedizu> = {
  didazedizu2: isDIDazedizu,
  didazedizu: isDIDazedizu,
  saxenda: isDIDazedizuSaxenda,
};

export const unserviceableMessage = 'Unserviceable Area';

const isPhilippineMobileNumber = (mobileNumber = '') => /^\+639.{9}$/.test(mobileNumber);

export function addressValidator(
  address: AddressEntry | undefined,
  partnercode = '',
  coupons?: ProgrammeCoupon[],
): CheckoutForm['address'] {
  if (!address?.city) {
    return { value: address, valid: false, invalidType: 'empty', errorMessage: 'This field is required' };
  }
  const createError = (errorMessage: string) =>
    ({ value: address, valid: false, invalidType: 'unsupported', errorMessage }) as const;
  if (!isPhilippineMobileNumber(address.mobilenumber)) {
    return createError('Mobile number needs to be based in the Philippines');
  }
  const partnerKey = hasSaxenda(coupons) ? 'saxenda' : partnercode;
  const isCityServiceable = partnerAddressSupport[partnerKey]?.(address.city);
  if (!isCityServiceable) return createError(unserviceableMessage);
  return { value: address, valid: true, invalidType: undefined, errorMessage: '' };
}
