import { unbroken } from '@/core/text';
import { formatTargetDate } from '@/modules/orders/helpers';
import { partnerImages } from '@/modules/orders/partners/logos';
import { Language } from '@/texts/Language';

import { makeRedeemableText, type ProgrammeCoupon, setCouponExpiryDate } from '../coupons';
import { hasTryIt, isSaxenda } from '../programmes/programmeTests';
import type { CouponOrderButtonProps } from './CouponOrderButton';
import { SaxendaButton } from './SaxendaButton';

type CouponDetails = { _couponType: 'saxenda' | 'tryit' | ''; claimBy: string; card: CouponOrderButtonProps };

/** The last day on which the first of these coupons can be claimed, in words. */
export const claimDateOf = (coupons: ProgrammeCoupon[]) => formatTargetDate(setCouponExpiryDate(coupons[0]));

/** How a file's available coupons look on one card. */
export function couponDetails(coupons: ProgrammeCoupon[]): CouponDetails {
  const details = (_couponType: CouponDetails['_couponType'], own?: CouponOrderButtonProps): CouponDetails => ({
    _couponType,
    claimBy: unbroken(claimDateOf(coupons)),
    card: { couponTitle: makeRedeemableText(coupons), customButtonXClass: 'btn004Crimson', ...own },
  });
  const weight = coupons.find(({ programid }) => isSaxenda(programid));
  if (weight) {
    return details('saxenda', {
      img: { uri: weight.couponimageurl },
      customButtonComponent: SaxendaButton,
      couponSubtitle: 'Available for patients in NCR only',
    });
  }
  if (hasTryIt(coupons)) return details('tryit', { img: partnerImages.tryit, couponSubtitle: Language.get('txt252') });
  return details('');
}
