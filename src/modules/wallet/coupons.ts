import { getCurrentTime } from '@/core/clock';
import { toInstant } from '@/core/dates/instants';
import { type Infer, id, instant, objectOf, optional, text } from '@/core/schemas/schema';
import { EMPTY_VALUES, toObjectEnum } from '@/core/values';

/** A coupon of a patient programme. Files and orders contain such coupons. */
export const couponSchema = objectOf({
  couponid: optional(id),
  programid: optional(id),
  /** "programinvite" for an invitation to sign up. */
  coupontype: optional(text),
  status: optional(text),
  issuedate: optional(instant),
  /** For display only: the coupon expires a fixed time after `issuedate`. */
  expirydate: optional(instant),
  availmentdate: optional(instant),
  availmentcode: optional(id),
  latestavailmentcode: optional(id),
  redemptioncode: optional(id),
  shortname: optional(text),
  name: optional(text),
  /** Upload id of the file that contains the coupon. */
  fileid: optional(id),
  uploadid: optional(id),
  couponimageurl: optional(text),
});

export type ProgrammeCoupon = Infer<typeof couponSchema>;

export const RedeemableStatus = toObjectEnum([
  'archived',
  'expired',
  'issued',
  'availed',
  'availed_max',
  'redeemed',
  'failed',
]);

const usableStatuses: string[] = [RedeemableStatus.issued, RedeemableStatus.availed];
export const AvailedStatus: string[] = [RedeemableStatus.availed, RedeemableStatus.availed_max];

const validityDays = 14;

/** Returns the coupon's expiry date as an ISO string without milliseconds, or '' if the coupon never expires. */
export function setCouponExpiryDate(coupon?: ProgrammeCoupon): string {
  if (!coupon?.issuedate) return '';
  return toInstant(coupon.issuedate).add(validityDays, 'day').format('YYYY-MM-DDTHH:mm:ss[Z]');
}

type CouponCheck = (coupon: ProgrammeCoupon) => boolean;
type Coupons = ProgrammeCoupon[] | null;

const hasUsableStatus: CouponCheck = ({ status = '' }) => usableStatuses.includes(status);
const isInvite: CouponCheck = ({ coupontype }) => coupontype === 'programinvite';

/** Whether the coupon has a usable status and has not expired. */
export const isRedeemableAvailable: CouponCheck = (coupon) => {
  if (!hasUsableStatus(coupon)) return false;
  return !coupon.issuedate || toInstant(setCouponExpiryDate(coupon)).isAfter(getCurrentTime());
};

const isProgramInviteAvailable: CouponCheck = (coupon) => isRedeemableAvailable(coupon) && isInvite(coupon);
const isDefaultRedeemableAvailable: CouponCheck = (coupon) => isRedeemableAvailable(coupon) && !isInvite(coupon);
const isRedeemableVisible: CouponCheck = ({ status }) => status !== RedeemableStatus.archived;

/** Creates a function that filters a list of coupons. */
const filterBy =
  (check: CouponCheck) =>
  <Coupon extends ProgrammeCoupon>(coupons?: Coupon[] | null): Coupon[] =>
    Array.isArray(coupons) ? coupons.filter(check) : EMPTY_VALUES.array;

/** Creates a function that checks whether any coupon in a list matches. */
const hasAny = (check: CouponCheck) => (coupons?: Coupons) => Array.isArray(coupons) && coupons.some(check);

export const availableRedeemables = filterBy(isRedeemableAvailable);
export const availableDefaultRedeemables = filterBy(isDefaultRedeemableAvailable);
export const hasAvailableRedeemables = hasAny(isRedeemableAvailable);
export const hasAvailableDefaultRedeemables = hasAny(isDefaultRedeemableAvailable);
/** @unused */
export const hasAvailableProgramInvite = hasAny(isProgramInviteAvailable);
/** Checks only the status, so an expired coupon can match. */
export const hasRedeemable = hasAny(hasUsableStatus);
export const hasVisibleRedeemables = hasAny(isRedeemableVisible);

const filterVisibleRedeemables = filterBy(isRedeemableVisible);

/** Joins the names of the visible coupons with commas. */
export const makeRedeemableText = (coupons?: Coupons): string =>
  filterVisibleRedeemables(coupons)
    .map(({ shortname, name }) => shortname || name)
    .filter(Boolean)
    .join(', ');
