/*
 * Stores the programme coupons issued for patient records, and tracks whether each has been used.
 * `issueCoupon` adds a coupon to one shared list, which the endpoints search by record or by
 * account. Setting `availment` is what marks a coupon as used. Code that uses coupons has to call
 * `areAvailable` before `markUsed`, because `markUsed` itself checks neither the account nor the
 * expiry. The POST endpoint for invitations follows this order, after the captcha check.
 */
import type { ProgrammeCoupon } from '@/modules/wallet/programmeCoupons';

import { dayMs, toISO } from '../../clock.ts';
import { httpError } from '../../errorResponses.ts';
import { SeededRandom } from '../../random.ts';
import { parseBody } from '../../requestBody.ts';
import { checkResponseType } from '../../responseTypes.ts';
import type { Sandbox } from '../../sandbox.ts';
import { accountFeature } from '../accounts/accounts.ts';
import { fileFeature } from '../files/files.ts';
import type { PatientRecord } from '../records/RecordStore.ts';
import { recordFeature } from '../records/records.ts';

const validityMs = 14 * dayMs;
/**
 * Differs from the -1 of a rejected coupon, so that the caller can tell the two cases apart.
 */
const captchaRequiredResponse = { result: -2 };
const rejectedResponse = { result: -1 };

/** Programmes that give patients free samples or discounts. The same ids are in the code of the app. */
export const programmes = {
  freeSample: { programid: '60ace280561db2b10b21a08d', shortname: 'Free Losartan sample', coupontype: 'default' },
  weight: { programid: '646e1989f12476befeccb52f', shortname: '20% off your next pen', coupontype: 'default' },
  sensor: { programid: '64955dffa01dccef1b315d33', shortname: 'Glucose sensor programme', coupontype: 'programinvite' },
};

/**
 * `sensor` stands for any programme here, since all of them have the same three text fields.
 */
type StoredCoupon = (typeof programmes)['sensor'] & {
  couponid: string;
  /** The prescription file that contains the coupon. */
  fileid: string;
  /**
   * Compared by identity in the endpoints, so this must be the record object itself and not a
   * copy.
   */
  patientRecord: PatientRecord;
  issuedAt: number;
  /** Missing until the patient uses the coupon. */
  availment?: { availmentdate: string; availmentcode: string; redemptioncode: string };
};

/**
 * Adds the endpoints for coupons that give patients free samples or discounts. Doctors send them with a prescription,
 * and patients can use each of them once, within two weeks.
 */
export function programmeCouponFeature(sandbox: Sandbox) {
  const { sessions, captcha } = sandbox.getFeature(accountFeature);
  const { requireRecord } = sandbox.getFeature(recordFeature);
  const { getSampleURL } = sandbox.getFeature(fileFeature);
  const random = new SeededRandom('programme coupons');
  const storedCoupons: StoredCoupon[] = [];

  // Keeps the patient record out of the response and replaces `issuedAt` with formatted dates. An
  // unused coupon keeps the status "issued" after it expires, so only `expirydate` shows that its
  // time is over.
  const serializeCoupon = ({ patientRecord, issuedAt, availment, ...coupon }: StoredCoupon) =>
    checkResponseType<ProgrammeCoupon>()({
      ...coupon,
      ...availment,
      name: coupon.shortname,
      status: availment ? 'availed_max' : 'issued',
      issuedate: toISO(issuedAt),
      expirydate: toISO(issuedAt + validityMs),
      couponimageurl: getSampleURL('coupon.jpg'),
    });
  // Coupons belong to a record, not to an account. Every account in `claimedBy` finds them,
  // including one that claims the record after the coupon was issued.
  const getCouponsOfAccount = (accountid: string, type: string) =>
    storedCoupons.filter(
      ({ patientRecord, coupontype }) => patientRecord.claimedBy.has(accountid) && coupontype === type,
    );
  // The end is exclusive: a coupon can't be used any more exactly 14 days after `issuedAt`.
  const isUsable = ({ availment, issuedAt }: StoredCoupon) => !availment && sandbox.clock.now() < issuedAt + validityMs;

  /** Whether the account can use all of these coupons now. */
  const areAvailable = (accountid: string, couponIDs: unknown[], type = 'default') => {
    const usableCoupons = getCouponsOfAccount(accountid, type).filter(isUsable);
    // One unusable coupon makes the whole request fail. The result for an empty list is true, so a
    // caller that needs at least one coupon has to check the length itself.
    return couponIDs.every((couponID) => usableCoupons.some(({ couponid }) => couponid === couponID));
  };

  // Gives each matching coupon its own codes and ignores unknown ids. Calling it again for the
  // same coupon would replace the earlier `availment`.
  const markUsed = (couponIDs: unknown[]) => {
    for (const coupon of storedCoupons.filter(({ couponid }) => couponIDs.includes(couponid)))
      coupon.availment = {
        availmentdate: toISO(sandbox.clock.now()),
        availmentcode: String(random.between(1, 999)),
        redemptioncode: random.createId(5).toUpperCase(),
      };
  };

  const api = sandbox.host('api').basePath('/api/coupons');
  api.get('/programinvite', (context) => {
    const invitations = getCouponsOfAccount(sessions.requireAccount(context).id, 'programinvite');
    return context.json({ result: 1, coupons: invitations.map(serializeCoupon) });
  });
  api.post('/programinvite', async (context) => {
    const { id: accountid } = sessions.requireAccount(context);
    const body = await parseBody(context);
    const couponIDs = getCouponIDs(body);
    const hasSolvedCaptcha = captcha.answerTokens.redeem(String(body.captchatoken));
    if (!hasSolvedCaptcha) return context.json(captchaRequiredResponse);
    // Nothing is awaited between this check and `markUsed`, so two simultaneous requests can't
    // both use a coupon.
    if (!couponIDs.length || !areAvailable(accountid, couponIDs, 'programinvite'))
      return context.json(rejectedResponse);
    markUsed(couponIDs);
    return context.json({ result: 1, responseid: random.createId() });
  });
  api.get('/', (context) => {
    const callersRecord = requireRecord(context);
    const couponsOfRecord = storedCoupons.filter(({ patientRecord }) => patientRecord === callersRecord);
    return context.json({ result: 1, coupons: couponsOfRecord.map(serializeCoupon) });
  });
  // Has to stay below the "/programinvite" route. Hono tries routes in the order of registration,
  // so this one would otherwise treat "programinvite" as a coupon id.
  api.get('/:id', (context) => {
    const callersRecord = requireRecord(context);
    const coupon = storedCoupons.find(
      ({ patientRecord, couponid }) => patientRecord === callersRecord && couponid === context.req.param('id'),
    );
    if (!coupon) throw httpError(404, 'The record has no such coupon.');
    return context.json(serializeCoupon(coupon));
  });

  return {
    areAvailable,
    markUsed,
    getCouponsOfFile: (uploadid: string) =>
      storedCoupons.filter(({ fileid }) => fileid === uploadid).map(serializeCoupon),
    // The caller sets `issuedAt`, so a coupon can be issued in the past. With a time 20 days ago,
    // it has already expired.
    issueCoupon({ patientRecord, programmeName, fileid, issuedAt }: CouponDetails) {
      storedCoupons.push({
        ...programmes[programmeName],
        couponid: random.createId(),
        fileid,
        patientRecord,
        issuedAt,
      });
    },
  };
}

type CouponDetails = Pick<StoredCoupon, 'patientRecord' | 'fileid' | 'issuedAt'> & {
  programmeName: keyof typeof programmes;
};

/**
 * Anything other than an array counts as no coupons. An entry without a `couponid` becomes
 * undefined, which matches no stored coupon, so `areAvailable` then returns false.
 */
const getCouponIDs = ({ coupons }: Record<string, unknown>): unknown[] =>
  Array.isArray(coupons) ? coupons.map((coupon) => coupon?.couponid) : [];
