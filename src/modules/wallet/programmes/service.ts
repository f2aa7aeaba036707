import { logTokenObject } from '@/core/logging/extras';
import { logCrash } from '@/core/logging/logging';
import { COMMON_TAG_MESSAGES } from '@/core/logging/vocabulary';
import { fewAtOnce } from '@/core/reading/fewAtOnce';
import { untilItComes } from '@/core/reading/untilItComes';
import { readAs } from '@/core/replies/readAs';
import { reasonOf } from '@/core/replies/reasonOf';
import { orFound } from '@/core/requests/orFound';
import { convertToParams } from '@/core/requests/path';
import type { RequestFailure } from '@/core/requests/RequestFailure';
import { _get, _post } from '@/core/requests/requests';
import { store } from '@/core/store/store';
import type { TokenObject } from '@/core/tokenObject';
import { toObjectEnum } from '@/core/values';
import { placeOnce } from '@/modules/orders/placeOnce';
import type { PlacedOrder } from '@/modules/orders/replies';

import { AvailedStatus, coupon, type ProgrammeCoupon } from '../coupons';
import { ENDPOINTS } from '../endpoints';
import { Redeemable } from '../redeemableSlice';
import { availmentReply, couponsReply, signUpReply } from '../replies';

const LOGCRASH_TAGS = toObjectEnum([
  'COUPON_DETAILS',
  'COUPONS_LIST',
  'POST_REDEEM_COUPON',
  'POST_PROGRAM_INVITE',
  'PROGRAM_INVITE_LIST',
]);

const report =
  (tag: string, record?: Partial<TokenObject> | null) =>
  (failure: RequestFailure): never => {
    logCrash(tag, reasonOf(failure, COMMON_TAG_MESSAGES.NON_OBJECT))(failure, record && logTokenObject(record));
    throw failure;
  };

/** Fetches one coupon of a patient record into the store. @unused */
export async function getRedeemableInfo(record: TokenObject | undefined, couponid: string): Promise<ProgrammeCoupon> {
  if (!record?.token || !couponid) return Promise.reject();
  const request = _get(ENDPOINTS.coupon(couponid), record);
  const data = await request.then(readAs(coupon)).catch(report(LOGCRASH_TAGS.COUPON_DETAILS, record));
  if (data.couponid !== couponid) {
    logCrash(LOGCRASH_TAGS.COUPON_DETAILS, 'request couponid !== response couponid')();
    return Promise.reject();
  }
  store.dispatch(Redeemable.appendCoupon({ token: record.token, data }));
  return data;
}

/** Fetches all of them. @unused */
export async function getRedeemableList(record: TokenObject, params?: Record<string, unknown>, shouldStore = true) {
  const data = await readCoupons(record, params);
  if (shouldStore) store.dispatch(Redeemable.appendAllCoupons({ token: record.token, data }));
  return data;
}

async function readCoupons(record?: TokenObject, params: Record<string, unknown> = {}): Promise<ProgrammeCoupon[]> {
  if (!record?.token) return Promise.reject();
  const request = _get(ENDPOINTS.coupons + convertToParams(params), record, {}, false);
  return (await request.then(readAs(couponsReply)).catch(report(LOGCRASH_TAGS.COUPONS_LIST, record))).coupons;
}

/** Takes the place of all stored lists; where none comes, the former one stays. @unused */
export async function getRedeemableListBatched(records: TokenObject[]): Promise<void> {
  const known = store.getState().Redeemable.coupons;
  const found: Record<string, ProgrammeCoupon[]> = {};
  await fewAtOnce(records, async (record) => {
    found[record.token] = await readCoupons(record).catch(() => known[record.token] ?? Promise.reject());
  });
  if (records.length) store.dispatch(Redeemable.appendAllCouponsMultiple(found));
}

/** Places a medicine order with coupons; without a patient record, as the account. */
export function availRedeemable(
  record: Partial<TokenObject> | null | undefined,
  order: object = {},
): Promise<PlacedOrder> {
  const request = placeOnce('medicine', order, () =>
    _post(ENDPOINTS.coupons, record, order, { timeoutSeconds: 60 }).then(readAs(availmentReply)),
  );
  return request.catch(report(LOGCRASH_TAGS.POST_REDEEM_COUPON, record));
}

/** Signs the account up to a programme. */
export async function availProgramInvite(signUp: { coupons: ProgrammeCoupon[]; captchatoken?: string | null }) {
  const [invitation] = signUp.coupons;
  const isUsedNow = ({ couponid, status = '' }: ProgrammeCoupon) =>
    couponid === invitation?.couponid && status !== invitation?.status && AvailedStatus.includes(status);
  // The back end refuses a second sign-up.
  await orFound<unknown>(
    _post(ENDPOINTS.programInvite, null, signUp).then(readAs(signUpReply)),
    async () => (await getProgramInviteRedeemableList()).find(isUsedNow),
    'any failure',
  ).catch(report(LOGCRASH_TAGS.POST_PROGRAM_INVITE));
  untilItComes(getProgramInviteRedeemableList).catch(() => {});
}

export async function getProgramInviteRedeemableList(): Promise<ProgrammeCoupon[]> {
  const request = _get(ENDPOINTS.programInvite).then(readAs(couponsReply));
  const { coupons } = await request.catch(report(LOGCRASH_TAGS.PROGRAM_INVITE_LIST));
  store.dispatch(Redeemable.saveProgramInvites({ data: coupons }));
  return coupons;
}
