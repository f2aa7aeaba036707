import { logTokenObject } from '@/core/logging/extras';
import { logCrash } from '@/core/logging/logging';
import { COMMON_TAG_MESSAGES } from '@/core/logging/vocabulary';
import { forEachConcurrent } from '@/core/reading/forEachConcurrent';
import { retryOnOutage } from '@/core/reading/retry';
import { convertToParams } from '@/core/requests/path';
import type { RequestFailure } from '@/core/requests/RequestFailure';
import { _get, _post } from '@/core/requests/requests';
import { verifyOnFailure } from '@/core/requests/verifyOnFailure';
import { describeBadResponse } from '@/core/schemas/describeBadResponse';
import { parseAs } from '@/core/schemas/parseAs';
import { store } from '@/core/store/store';
import type { TokenObject } from '@/core/tokenObject';
import { toObjectEnum } from '@/core/values';
import { placeOrderOnce } from '@/modules/orders/placeOrderOnce';
import type { PlacedOrder } from '@/modules/orders/schemas';

import { AvailedStatus, couponSchema, type ProgrammeCoupon } from '../coupons';
import { ENDPOINTS } from '../endpoints';
import { Redeemable } from '../redeemableSlice';
import { couponOrderResponseSchema, couponsResponseSchema, programmeSignUpResponseSchema } from '../schemas';

const LOGCRASH_TAGS = toObjectEnum([
  'COUPON_DETAILS',
  'COUPONS_LIST',
  'POST_REDEEM_COUPON',
  'POST_PROGRAM_INVITE',
  'PROGRAM_INVITE_LIST',
]);

/** Creates a handler that logs a request error and throws it again. */
const logAndRethrow =
  (tag: string, record?: Partial<TokenObject> | null) =>
  (error: RequestFailure): never => {
    logCrash(tag, describeBadResponse(error, COMMON_TAG_MESSAGES.NON_OBJECT))(error, record && logTokenObject(record));
    throw error;
  };

/** Fetches one coupon of a patient record and saves it in the store. @unused */
export async function getRedeemableInfo(record: TokenObject | undefined, couponid: string): Promise<ProgrammeCoupon> {
  if (!record?.token || !couponid) return Promise.reject();
  const coupon = await _get(ENDPOINTS.coupon(couponid), record)
    .then(parseAs(couponSchema))
    .catch(logAndRethrow(LOGCRASH_TAGS.COUPON_DETAILS, record));
  if (coupon.couponid !== couponid) {
    logCrash(LOGCRASH_TAGS.COUPON_DETAILS, 'request couponid !== response couponid')();
    return Promise.reject();
  }
  store.dispatch(Redeemable.appendCoupon({ token: record.token, data: coupon }));
  return coupon;
}

/** Fetches all coupons of a patient record. @unused */
export async function getRedeemableList(record: TokenObject, params?: Record<string, unknown>, shouldStore = true) {
  const coupons = await fetchCoupons(record, params);
  if (shouldStore) store.dispatch(Redeemable.appendAllCoupons({ token: record.token, data: coupons }));
  return coupons;
}

async function fetchCoupons(record?: TokenObject, params: Record<string, unknown> = {}): Promise<ProgrammeCoupon[]> {
  if (!record?.token) return Promise.reject();
  const { coupons } = await _get(ENDPOINTS.coupons + convertToParams(params), record, {}, false)
    .then(parseAs(couponsResponseSchema))
    .catch(logAndRethrow(LOGCRASH_TAGS.COUPONS_LIST, record));
  return coupons;
}

/** Replaces all stored coupons. A patient record whose request fails keeps its stored coupons. @unused */
export async function getRedeemableListBatched(records: TokenObject[]): Promise<void> {
  const storedCoupons = store.getState().Redeemable.coupons;
  const couponsByToken: Record<string, ProgrammeCoupon[]> = {};
  await forEachConcurrent(records, async (record) => {
    const { token } = record;
    couponsByToken[token] = await fetchCoupons(record).catch(() => storedCoupons[token] ?? Promise.reject());
  });
  if (records.length) store.dispatch(Redeemable.appendAllCouponsMultiple(couponsByToken));
}

/** Places a medicine order with coupons, for a patient record or, without one, for the account. */
export function availRedeemable(
  record: Partial<TokenObject> | null | undefined,
  order: object = {},
): Promise<PlacedOrder> {
  const request = placeOrderOnce('medicine', order, () =>
    _post(ENDPOINTS.coupons, record, order, { timeoutSeconds: 60 }).then(parseAs(couponOrderResponseSchema)),
  );
  return request.catch(logAndRethrow(LOGCRASH_TAGS.POST_REDEEM_COUPON, record));
}

/** Signs the account up for a programme. */
export async function availProgramInvite(signUp: { coupons: ProgrammeCoupon[]; captchatoken?: string | null }) {
  const [invite] = signUp.coupons;
  const isAvailedInvite = ({ couponid, status = '' }: ProgrammeCoupon) =>
    couponid === invite?.couponid && status !== invite?.status && AvailedStatus.includes(status);
  const findAvailedInvite = async () => {
    const invites = await getProgramInviteRedeemableList();
    return invites.find(isAvailedInvite);
  };
  const request = _post(ENDPOINTS.programInvite, null, signUp).then(parseAs(programmeSignUpResponseSchema));
  // Check after any error: the back end also returns one if the account is already signed up.
  await verifyOnFailure<unknown>(request, findAvailedInvite, 'any failure').catch(
    logAndRethrow(LOGCRASH_TAGS.POST_PROGRAM_INVITE),
  );
  retryOnOutage(getProgramInviteRedeemableList).catch(() => {});
}

/** Fetches the account's programme invitations and saves them in the store. */
export async function getProgramInviteRedeemableList(): Promise<ProgrammeCoupon[]> {
  const { coupons } = await _get(ENDPOINTS.programInvite)
    .then(parseAs(couponsResponseSchema))
    .catch(logAndRethrow(LOGCRASH_TAGS.PROGRAM_INVITE_LIST));
  store.dispatch(Redeemable.saveProgramInvites({ data: coupons }));
  return coupons;
}
