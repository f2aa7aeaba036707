import { withNonBreakingSpaces } from '@/core/text';
import { formatTargetDate } from '@/modules/orders/helpers';
import { partnerImages } from '@/modules/orders/partners/logos';
import { Language } from '@/texts/Language';

import { makeRedeemableText, type ProgrammeCoupon, setCouponExpiryDate } from '../coupons';
import { hasTryIt, isSaxenda } from '../programmes/programmeChecks';
import type { CouponOrderButtonProps } from './CouponOrderButton';
import { SaxendaButton } from './SaxendaButton';

type CouponDetails = { _couponType: 'saxenda' | 'tryit' | ''; claimBy: string; card: CouponOrderButtonProps };

/** Formats the last day on which the first coupon can be claimed. */
export const formatClaimDeadline = (coupons: ProgrammeCoupon[]) => formatTargetDate(setCouponExpiryDate(coupons[0]));

/** Returns the texts and styles of the card that shows the available coupons of a file. */
export function getCouponDetails(coupons: ProgrammeCoupon[]): CouponDetails {
  const claimBy = withNonBreakingSpaces(formatClaimDeadline(coupons));
  const defaultCard: CouponOrderButtonProps = {
    couponTitle: makeRedeemableText(coupons),
    customButtonXClass: 'btn004Crimson',
  };

  const saxendaCoupon = coupons.find(({ programid }) => isSaxenda(programid));
  if (saxendaCoupon) {
    const card = {
      ...defaultCard,
      img: { uri: saxendaCoupon.couponimageurl },
      customButtonComponent: SaxendaButton,
      couponSubtitle: 'Available for patients in NCR only',
    };
    return { _couponType: 'saxenda', claimBy, card };
  }
  if (hasTryIt(coupons)) {
    const card = { ...defaultCard, img: partnerImages.tryit, couponSubtitle: Language.get('txt252') };
    return { _couponType: 'tryit', claimBy, card };
  }
  return { _couponType: '', claimBy, card: defaultCard };
}
