import type { AddressEntry } from '@/modules/orders/addressBook/schemas';
import type { ByPartner } from '@/modules/orders/partners/constants';
import { isDIDazedizu, isDIDazedizuSaxenda } from '@/modules/orders/pharmacyRules';
import type { ProgrammeCoupon } from '@/modules/wallet/coupons';
import { hasSaxenda } from '@/modules/wallet/programmes/programmeChecks';

import type { CheckoutForm } from './form';

const partnerAddressSupport: ByPartner<typeof isDIDazedizu> = {
  didazedizu2: isDIDazedizu,
  didazedizu: isDIDazedizu,
  saxenda: isDIDazedizuSaxenda,
};

export const unserviceableMessage = 'Unserviceable Area';

/** Whether the pharmacy can deliver to a saved place, as the form's field. */
export function addressValidator(
  value: AddressEntry | undefined,
  partnercode = '',
  coupons?: ProgrammeCoupon[],
): CheckoutForm['address'] {
  if (!value?.city) return { value, valid: false, invalidType: 'empty', errorMessage: 'This field is required' };
  const refused = (errorMessage: string) =>
    ({ value, valid: false, invalidType: 'unsupported', errorMessage }) as const;
  if (!/^\+639.{9}$/.test(value.mobilenumber ?? ''))
    return refused('Mobile number needs to be based in the Philippines');
  const serves = partnerAddressSupport[hasSaxenda(coupons) ? 'saxenda' : partnercode];
  return serves?.(value.city)
    ? { value, valid: true, invalidType: undefined, errorMessage: '' }
    : refused(unserviceableMessage);
}
