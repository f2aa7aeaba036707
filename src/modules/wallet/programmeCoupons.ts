import { getCurrentTime } from '@/core/clock';
import { toInstant } from '@/core/dates/instants';
import { type Infer, id, instant, objectOf, optional, text } from '@/core/schemas/schema';
import { EMPTY_VALUES, toObjectEnum } from '@/core/values';

/**
 * A coupon of a patient programme, for example for a free sample. Patients receive these coupons with prescriptions and
 * other files, and use them in orders. The wallet doesn't show them: its coupons have the type `WalletRedeemable`.
 */
export const couponSchema = objectOf({
  couponid: optional(id),
  programid: optional(id),
  /** "programinvite" if the coupon is an invitation to sign up for the programme. */
  coupontype: optional(text),
  status: optional(text),
  issuedate: optional(instant),
  /**
   * Only for display. The date on which the coupon really expires depends on `issuedate`: see `setCouponExpiryDate`.
   */
  expirydate: optional(instant),
  availmentdate: optional(instant),
  availmentcode: optional(id),
  latestavailmentcode: optional(id),
  redemptioncode: optional(id),
  shortname: optional(text),
  name: optional(text),
  /** The id of the prescription or other file with which the patient has received the coupon. */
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
/** The statuses of used coupons. A coupon with the status `availed_max` can't be used again. */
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

/** Whether the patient can use the programme coupon now. For coupons in the wallet, use `isCouponActive`. */
export const isRedeemableAvailable: CouponCheck = (coupon) => {
  if (!hasUsableStatus(coupon)) return false;
  const expiryDate = setCouponExpiryDate(coupon);
  return !expiryDate || toInstant(expiryDate).isAfter(getCurrentTime());
};

const isProgramInviteAvailable: CouponCheck = (coupon) => isRedeemableAvailable(coupon) && isInvite(coupon);
/** A default coupon is any coupon that isn't an invitation to a programme. */
const isDefaultRedeemableAvailable: CouponCheck = (coupon) => isRedeemableAvailable(coupon) && !isInvite(coupon);
const isRedeemableVisible: CouponCheck = ({ status }) => status !== RedeemableStatus.archived;

const createCouponFilter =
  (checkCoupon: CouponCheck) =>
  <Coupon extends ProgrammeCoupon>(coupons?: Coupon[] | null): Coupon[] =>
    Array.isArray(coupons) ? coupons.filter(checkCoupon) : EMPTY_VALUES.array;

const hasMatchingCoupon = (coupons: Coupons | undefined, checkCoupon: CouponCheck): boolean =>
  Array.isArray(coupons) && coupons.some(checkCoupon);

export const availableRedeemables = createCouponFilter(isRedeemableAvailable);
export const availableDefaultRedeemables = createCouponFilter(isDefaultRedeemableAvailable);
const getVisibleCoupons = createCouponFilter(isRedeemableVisible);

export const hasAvailableRedeemables = (coupons?: Coupons) => hasMatchingCoupon(coupons, isRedeemableAvailable);
export const hasAvailableDefaultRedeemables = (coupons?: Coupons) =>
  hasMatchingCoupon(coupons, isDefaultRedeemableAvailable);
/** @unused */
export const hasAvailableProgramInvite = (coupons?: Coupons) => hasMatchingCoupon(coupons, isProgramInviteAvailable);
/** Unlike `hasAvailableRedeemables`, this ignores the expiry date. */
export const hasRedeemable = (coupons?: Coupons) => hasMatchingCoupon(coupons, hasUsableStatus);
export const hasVisibleRedeemables = (coupons?: Coupons) => hasMatchingCoupon(coupons, isRedeemableVisible);

/** Returns a text such as "Free Sample, Discount Card". Leaves out archived coupons. */
export function makeRedeemableText(coupons?: Coupons): string {
  const visibleCoupons = getVisibleCoupons(coupons);
  const names = visibleCoupons.map(({ shortname, name }) => shortname || name);
  return names.filter(Boolean).join(', ');
}
