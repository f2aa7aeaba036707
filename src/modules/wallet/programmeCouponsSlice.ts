import { toISOString } from '@/core/dates/instants';
import { type ActionsOf, createReducer } from '@/core/store/createReducer';

import type { ProgrammeCoupon } from './programmeCoupons';

export type RedeemableState = {
  /** The keys are tokens of patient records. Each patient record contains the patient's data at one doctor. */
  coupons: Record<string, ProgrammeCoupon[]>;
  couponsLastUpdated: string;
  lastForm: Record<string, unknown>;
  lastFormUpdated: Record<string, string>;
  programInvites: ProgrammeCoupon[];
  programInvitesLastUpdate: string;
};

const initialState: RedeemableState = {
  coupons: {},
  couponsLastUpdated: '',
  lastForm: {},
  lastFormUpdated: {},
  programInvites: [],
  programInvitesLastUpdate: '',
};

type PatientRecordData<Data> = { token: string; data: Data };

/** Actions for programme coupons. The actions for the coupons in the wallet are in `Wallet`. */
export const Redeemable = {
  /** Replaces all coupons. */
  appendAllCouponsMultiple: (data: RedeemableState['coupons']) =>
    ({ type: 'redeemable/append_all_coupons_multiple', data, lastUpdated: toISOString() }) as const,
  appendAllCoupons: ({ token, data }: PatientRecordData<ProgrammeCoupon[]>) =>
    ({ type: 'redeemable/append_all_coupons', token, data }) as const,
  /** Adds a coupon to a patient record, or replaces the previous version of this coupon. */
  appendCoupon: ({ token, data }: PatientRecordData<ProgrammeCoupon>) =>
    ({ type: 'redeemable/append_coupon', token, data }) as const,
  /** @unused */
  updateLastForm: ({ token, data }: PatientRecordData<unknown>) =>
    ({ type: 'redeemable/update_last_coupon_form', token, payload: data, lastUpdated: toISOString() }) as const,
  saveProgramInvites: ({ data }: { data?: ProgrammeCoupon[] }) =>
    ({ type: 'redeemable/save_program_invites', payload: data, lastUpdated: toISOString() }) as const,
};

export const redeemableReducer = createReducer<RedeemableState, ActionsOf<typeof Redeemable>>(initialState, {
  'redeemable/append_all_coupons_multiple': (state, { data: couponsByToken, lastUpdated }) => ({
    ...state,
    coupons: couponsByToken,
    couponsLastUpdated: lastUpdated,
  }),
  'redeemable/append_all_coupons': (state, { token, data: coupons }) => ({
    ...state,
    coupons: { ...state.coupons, [token]: coupons },
  }),
  'redeemable/append_coupon': (state, { token, data: newCoupon }) => {
    const storedCoupons = state.coupons[token] ?? [];
    const previousCoupon = storedCoupons.find(
      ({ couponid, programid }) => couponid === newCoupon.couponid && programid === newCoupon.programid,
    );
    const updatedCoupons = previousCoupon
      ? storedCoupons.map((coupon) => (coupon === previousCoupon ? newCoupon : coupon))
      : [...storedCoupons, newCoupon];
    return { ...state, coupons: { ...state.coupons, [token]: updatedCoupons } };
  },
  'redeemable/update_last_coupon_form': (state, { token, payload: form, lastUpdated }) => ({
    ...state,
    lastForm: { ...state.lastForm, [token]: form },
    lastFormUpdated: { ...state.lastFormUpdated, [token]: lastUpdated },
  }),
  'redeemable/save_program_invites': (state, { payload: invites = [], lastUpdated }) => ({
    ...state,
    programInvites: invites,
    programInvitesLastUpdate: lastUpdated,
  }),
});
