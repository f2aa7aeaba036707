import { instantNow } from '@/core/clock';
import { toInstant } from '@/core/dates/instants';
import { id, instant, optional, recordOf, type Shaped, text } from '@/core/replies/shapes';
import { EMPTY_VALUES, toObjectEnum } from '@/core/values';

/** A patient programme's coupon, as it comes along with a file or an order. */
export const coupon = recordOf({
  couponid: optional(id),
  programid: optional(id),
  /** "programinvite" for an invitation to sign up. */
  coupontype: optional(text),
  status: optional(text),
  issuedate: optional(instant),
  /** Only shown: what counts is the day of issue. */
  expirydate: optional(instant),
  availmentdate: optional(instant),
  availmentcode: optional(id),
  latestavailmentcode: optional(id),
  redemptioncode: optional(id),
  shortname: optional(text),
  name: optional(text),
  /** The upload id of the file that it came with. */
  fileid: optional(id),
  uploadid: optional(id),
  couponimageurl: optional(text),
});

export type ProgrammeCoupon = Shaped<typeof coupon>;

export const RedeemableStatus = toObjectEnum([
  'archived',
  'expired',
  'issued',
  'availed',
  'availed_max',
  'redeemed',
  'failed',
]);

const StatusCanAvail: string[] = [RedeemableStatus.issued, RedeemableStatus.availed];
export const AvailedStatus: string[] = [RedeemableStatus.availed, RedeemableStatus.availed_max];

const daysValid = 14;

/** When the coupon lapses, as an ISO text to the second; empty where it never does. */
export const setCouponExpiryDate = (given?: ProgrammeCoupon): string =>
  given?.issuedate ? toInstant(given.issuedate).add(daysValid, 'day').format('YYYY-MM-DDTHH:mm:ss[Z]') : '';

type Test = (given: ProgrammeCoupon) => boolean;
type Coupons = ProgrammeCoupon[] | null;

const canAvail: Test = ({ status = '' }) => StatusCanAvail.includes(status);
const isInvite: Test = ({ coupontype }) => coupontype === 'programinvite';

/** Whether a coupon can be used now. */
export const isRedeemableAvailable: Test = (given) =>
  canAvail(given) && (!given.issuedate || toInstant(setCouponExpiryDate(given)).isAfter(instantNow()));

const isProgramInviteAvailable: Test = (given) => isRedeemableAvailable(given) && isInvite(given);
const isDefaultRedeemableAvailable: Test = (given) => isRedeemableAvailable(given) && !isInvite(given);
const isRedeemableVisible: Test = ({ status }) => status !== RedeemableStatus.archived;

const those =
  (test: Test) =>
  <Coupon extends ProgrammeCoupon>(coupons?: Coupon[] | null): Coupon[] =>
    Array.isArray(coupons) ? coupons.filter(test) : EMPTY_VALUES.array;
const some = (test: Test) => (coupons?: Coupons) => Array.isArray(coupons) && coupons.some(test);

export const availableRedeemables = those(isRedeemableAvailable);
export const availableDefaultRedeemables = those(isDefaultRedeemableAvailable);
export const hasAvailableRedeemables = some(isRedeemableAvailable);
export const hasAvailableDefaultRedeemables = some(isDefaultRedeemableAvailable);
/** @unused */
export const hasAvailableProgramInvite = some(isProgramInviteAvailable);
/** By the status alone, lapsed or not. */
export const hasRedeemable = some(canAvail);
export const hasVisibleRedeemables = some(isRedeemableVisible);

/** The names of the coupons in one line. */
export const makeRedeemableText = (coupons?: Coupons): string =>
  those(isRedeemableVisible)(coupons)
    .map(({ shortname, name }) => shortname || name)
    .filter(Boolean)
    .join(', ');
