import { instantNow } from '@/core/clock';
import { toInstant } from '@/core/dates/instants';
import { optional, recordOf, type Shaped, text } from '@/core/requests/shapes';

/** A patient programme's coupon, as it comes along with a file or an order. */
export const coupon = recordOf({
  couponid: optional(text),
  programid: optional(text),
  coupontype: optional(text),
  status: optional(text),
  issuedate: optional(text),
});

export type ProgrammeCoupon = Shaped<typeof coupon>;

const daysValid = 14;

/** Whether a coupon can be used now; its own `expirydate` is only shown. */
export const isRedeemableAvailable = ({ status, issuedate }: ProgrammeCoupon): boolean =>
  (status === 'issued' || status === 'availed') &&
  (!issuedate || toInstant(issuedate).add(daysValid, 'day').isAfter(instantNow()));

export const availableRedeemables = (coupons: ProgrammeCoupon[] = []): ProgrammeCoupon[] =>
  coupons.filter(isRedeemableAvailable);
