import { instantText } from '@/core/dates/instants';
import { type ActionsOf, reducerOf } from '@/core/store/reducerOf';

import type { ProgrammeCoupon } from './coupons';

export type RedeemableState = {
  /** By patient record. */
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

type OfRecord<Data> = { token: string; data: Data };

export const Redeemable = {
  appendAllCouponsMultiple: (data: RedeemableState['coupons']) =>
    ({ type: 'redeemable/append_all_coupons_multiple', data, lastUpdated: instantText() }) as const,
  appendAllCoupons: ({ token, data }: OfRecord<ProgrammeCoupon[]>) =>
    ({ type: 'redeemable/append_all_coupons', token, data }) as const,
  appendCoupon: ({ token, data }: OfRecord<ProgrammeCoupon>) =>
    ({ type: 'redeemable/append_coupon', token, data }) as const,
  /** @unused */
  updateLastForm: ({ token, data }: OfRecord<unknown>) =>
    ({ type: 'redeemable/update_last_coupon_form', token, payload: data, lastUpdated: instantText() }) as const,
  saveProgramInvites: ({ data }: { data?: ProgrammeCoupon[] }) =>
    ({ type: 'redeemable/save_program_invites', payload: data, lastUpdated: instantText() }) as const,
};

export const redeemableReducer = reducerOf<RedeemableState, ActionsOf<typeof Redeemable>>(initialState, {
  'redeemable/append_all_coupons_multiple': (state, { data, lastUpdated }) => ({
    ...state,
    coupons: data,
    couponsLastUpdated: lastUpdated,
  }),
  'redeemable/append_all_coupons': (state, { token, data }) => ({
    ...state,
    coupons: { ...state.coupons, [token]: data },
  }),
  'redeemable/append_coupon': (state, { token, data }) => {
    const known = state.coupons[token] ?? [];
    const earlier = known.find(({ couponid, programid }) => couponid === data.couponid && programid === data.programid);
    const list = earlier ? known.map((coupon) => (coupon === earlier ? data : coupon)) : [...known, data];
    return { ...state, coupons: { ...state.coupons, [token]: list } };
  },
  'redeemable/update_last_coupon_form': (state, { token, payload, lastUpdated }) => ({
    ...state,
    lastForm: { ...state.lastForm, [token]: payload },
    lastFormUpdated: { ...state.lastFormUpdated, [token]: lastUpdated },
  }),
  'redeemable/save_program_invites': (state, { payload = [], lastUpdated }) => ({
    ...state,
    programInvites: payload,
    programInvitesLastUpdate: lastUpdated,
  }),
});
