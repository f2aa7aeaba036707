import { withNonBreakingSpaces } from '@/core/text';
import { formatTargetDate } from '@/modules/orders/helpers';
import { partnerImages } from '@/modules/orders/partners/logos';
import { Language } from '@/texts/Language';

import { makeRedeemableText, type ProgrammeCoupon, setCouponExpiryDate } from '../programmeCoupons';
import { hasTryIt, isSaxenda } from '../programmes/programmeChecks';
import type { CouponOrderButtonProps } from './CouponOrderButton';
import { SaxendaButton } from './SaxendaButton';

type CouponDetails = {
  _couponType: 'saxenda' | 'tryit' | '';
  claimDeadline: string;
  card: CouponOrderButtonProps;
};

export const formatClaimDeadline = (coupons: ProgrammeCoupon[]) => formatTargetDate(setCouponExpiryDate(coupons[0]));

/** Returns what to show for the coupons that the patient has received with a file, such as a prescription. */
export function getCouponDetails(coupons: ProgrammeCoupon[]): CouponDetails {
  const claimDeadline = withNonBreakingSpaces(formatClaimDeadline(coupons));
  const defaultButtonProps: CouponOrderButtonProps = {
    couponTitle: makeRedeemableText(coupons),
    customButtonXClass: 'btn004Crimson',
  };

  const saxendaCoupon = coupons.find(({ programid }) => isSaxenda(programid));
  if (saxendaCoupon) {
    const buttonProps = {
      ...defaultButtonProps,
      img: { uri: saxendaCoupon.couponimageurl },
      customButtonComponent: SaxendaButton,
      couponSubtitle: 'Available for patients in NCR only',
    };
    return { _couponType: 'saxenda', claimDeadline, card: buttonProps };
  }
  if (hasTryIt(coupons)) {
    const buttonProps = { ...defaultButtonProps, img: partnerImages.tryit, couponSubtitle: Language.get('txt252') };
    return { _couponType: 'tryit', claimDeadline, card: buttonProps };
  }
  return { _couponType: '', claimDeadline, card: defaultButtonProps };
}
