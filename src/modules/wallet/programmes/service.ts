import { logTokenObject } from '@/core/logging/extras';
import { logCrash } from '@/core/logging/logging';
import { COMMON_TAG_MESSAGES } from '@/core/logging/vocabulary';
import { forEachConcurrent } from '@/core/reading/forEachConcurrent';
import { retryOnOutage } from '@/core/reading/retry';
import { checkOutcomeOnFailure } from '@/core/requests/checkOutcomeOnFailure';
import { convertToParams } from '@/core/requests/path';
import type { RequestFailure } from '@/core/requests/RequestFailure';
import { _get, _post } from '@/core/requests/requests';
import { describeBadResponse } from '@/core/schemas/describeBadResponse';
import { parseAs } from '@/core/schemas/parseAs';
import { store } from '@/core/store/store';
import type { TokenObject } from '@/core/tokenObject';
import { toObjectEnum } from '@/core/values';
import { placeOrderOnce } from '@/modules/orders/placeOrderOnce';
import type { PlacedOrder } from '@/modules/orders/schemas';

import { ENDPOINTS } from '../endpoints';
import { AvailedStatus, couponSchema, type ProgrammeCoupon } from '../programmeCoupons';
import { Redeemable } from '../programmeCouponsSlice';
import { couponOrderResponseSchema, couponsResponseSchema, programmeSignUpResponseSchema } from '../schemas';

const LOGCRASH_TAGS = toObjectEnum([
  'COUPON_DETAILS',
  'COUPONS_LIST',
  'POST_REDEEM_COUPON',
  'POST_PROGRAM_INVITE',
  'PROGRAM_INVITE_LIST',
]);

const reportAndRethrow =
  (tag: string, patientRecord?: Partial<TokenObject> | null) =>
  (failure: RequestFailure): never => {
    const reason = describeBadResponse(failure, COMMON_TAG_MESSAGES.NON_OBJECT);
    logCrash(tag, reason)(failure, patientRecord && logTokenObject(patientRecord));
    throw failure;
  };

// A patient record contains the patient's data at one doctor. Each record has its own coupons.

/** Fetches one coupon of a patient record and saves it in the store. @unused */
export async function getRedeemableInfo(
  patientRecord: TokenObject | undefined,
  couponId: string,
): Promise<ProgrammeCoupon> {
  if (!patientRecord?.token || !couponId) return Promise.reject();
  const coupon = await _get(ENDPOINTS.coupon(couponId), patientRecord)
    .then(parseAs(couponSchema))
    .catch(reportAndRethrow(LOGCRASH_TAGS.COUPON_DETAILS, patientRecord));
  if (coupon.couponid !== couponId) {
    logCrash(LOGCRASH_TAGS.COUPON_DETAILS, 'request couponid !== response couponid')();
    return Promise.reject();
  }
  store.dispatch(Redeemable.appendCoupon({ token: patientRecord.token, data: coupon }));
  return coupon;
}

/** Fetches all coupons of a patient record. `params` are added to the URL. @unused */
export async function getRedeemableList(
  patientRecord: TokenObject,
  params?: Record<string, unknown>,
  shouldStore = true,
): Promise<ProgrammeCoupon[]> {
  const coupons = await fetchCoupons(patientRecord, params);
  if (shouldStore) store.dispatch(Redeemable.appendAllCoupons({ token: patientRecord.token, data: coupons }));
  return coupons;
}

async function fetchCoupons(
  patientRecord?: TokenObject,
  params: Record<string, unknown> = {},
): Promise<ProgrammeCoupon[]> {
  if (!patientRecord?.token) return Promise.reject();
  const url = ENDPOINTS.coupons + convertToParams(params);
  const cancelDuplicates = false;
  const { coupons } = await _get(url, patientRecord, {}, cancelDuplicates)
    .then(parseAs(couponsResponseSchema))
    .catch(reportAndRethrow(LOGCRASH_TAGS.COUPONS_LIST, patientRecord));
  return coupons;
}

/**
 * Fetches the coupons of several patient records, and replaces all coupons in the store. If the request for a patient
 * record fails, its stored coupons are kept. @unused
 */
export async function getRedeemableListBatched(patientRecords: TokenObject[]): Promise<void> {
  if (!patientRecords.length) return;
  const storedCoupons = store.getState().Redeemable.coupons;
  const couponsByToken: Record<string, ProgrammeCoupon[]> = {};
  await forEachConcurrent(patientRecords, async (patientRecord) => {
    const { token } = patientRecord;
    const coupons = await fetchCoupons(patientRecord).catch(() => storedCoupons[token]);
    if (coupons) couponsByToken[token] = coupons;
  });
  store.dispatch(Redeemable.appendAllCouponsMultiple(couponsByToken));
}

/** Places a medicine order with coupons. Without a patient record, the order belongs to the account. */
export function availRedeemable(
  patientRecord: Partial<TokenObject> | null | undefined,
  order: object = {},
): Promise<PlacedOrder> {
  const sendOrder = () =>
    _post(ENDPOINTS.coupons, patientRecord, order, { timeoutSeconds: 60 }).then(parseAs(couponOrderResponseSchema));
  const placedOrder = placeOrderOnce('medicine', order, sendOrder);
  return placedOrder.catch(reportAndRethrow(LOGCRASH_TAGS.POST_REDEEM_COUPON, patientRecord));
}

type ProgrammeSignUp = { coupons: ProgrammeCoupon[]; captchatoken?: string | null };

export async function availProgramInvite(signUp: ProgrammeSignUp): Promise<void> {
  // The first coupon is the invitation to the programme.
  const [invite] = signUp.coupons;
  const request = _post(ENDPOINTS.programInvite, undefined, signUp).then(parseAs(programmeSignUpResponseSchema));
  // After a failure, check whether the back end has marked the invitation as used. If so, the patient has signed up.
  const findUsedInvite = () => fetchUsedInvite(invite);
  const signUpOutcome = checkOutcomeOnFailure<unknown>(request, findUsedInvite, { checkAfter: 'any failure' });
  await signUpOutcome.catch(reportAndRethrow(LOGCRASH_TAGS.POST_PROGRAM_INVITE));
  // Update the status of the invitation in the store.
  retryOnOutage(getProgramInviteRedeemableList).catch(() => {});
}

/** Fetches the invitation again. Returns `undefined` if it hasn't been used since the previous fetch. */
async function fetchUsedInvite(previousInvite?: ProgrammeCoupon): Promise<ProgrammeCoupon | undefined> {
  const invites = await getProgramInviteRedeemableList();
  return invites.find(({ couponid, status = '' }) => {
    const isSameInvite = couponid === previousInvite?.couponid;
    const hasNewStatus = status !== previousInvite?.status;
    return isSameInvite && hasNewStatus && AvailedStatus.includes(status);
  });
}

/** Fetches the coupons that invite the patient to sign up for a programme. */
export async function getProgramInviteRedeemableList(): Promise<ProgrammeCoupon[]> {
  const { coupons: invites } = await _get(ENDPOINTS.programInvite)
    .then(parseAs(couponsResponseSchema))
    .catch(reportAndRethrow(LOGCRASH_TAGS.PROGRAM_INVITE_LIST));
  store.dispatch(Redeemable.saveProgramInvites({ data: invites }));
  return invites;
}
