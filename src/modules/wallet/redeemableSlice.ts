/*
 * Keeps the wallet's coupons and programme invitations in the store. The creators in `Redeemable`
 * build plain action objects, and the reducer handles each one by its `type` and returns a new
 * state without changing the old one. Coupons are grouped by the token of their patient record,
 * while the invitations are one list. Update times are stamped in the creators, so the handlers
 * read no clock.
 */
import { toISOString } from '@/core/dates/instants';
import { type ActionsOf, createReducer } from '@/core/store/createReducer';

import type { ProgrammeCoupon } from './coupons';

export type RedeemableState = {
  /** Coupons by the token of their patient record. */
  coupons: Record<string, ProgrammeCoupon[]>;
  /**
   * Set only when the whole map is replaced. Saving the coupons of one record leaves it as it is.
   */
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

/** `token` identifies the patient record. */
type RecordPayload<Data> = { token: string; data: Data };

export const Redeemable = {
  // `data` becomes the whole map, so a record whose token is absent loses its stored coupons. The
  // caller must include those it wants to keep.
  appendAllCouponsMultiple: (data: RedeemableState['coupons']) =>
    ({ type: 'redeemable/append_all_coupons_multiple', data, lastUpdated: toISOString() }) as const,
  appendAllCoupons: ({ token, data }: RecordPayload<ProgrammeCoupon[]>) =>
    ({ type: 'redeemable/append_all_coupons', token, data }) as const,
  appendCoupon: ({ token, data }: RecordPayload<ProgrammeCoupon>) =>
    ({ type: 'redeemable/append_coupon', token, data }) as const,
  /** @unused */
  updateLastForm: ({ token, data }: RecordPayload<unknown>) =>
    ({ type: 'redeemable/update_last_coupon_form', token, payload: data, lastUpdated: toISOString() }) as const,
  // Without `data`, the reducer's default empties the list, and the update time still moves.
  saveProgramInvites: ({ data }: { data?: ProgrammeCoupon[] }) =>
    ({ type: 'redeemable/save_program_invites', payload: data, lastUpdated: toISOString() }) as const,
};

export const redeemableReducer = createReducer<RedeemableState, ActionsOf<typeof Redeemable>>(initialState, {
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
    const coupons = state.coupons[token] ?? [];
    // Both ids must match. The same `couponid` under another `programid` is a different coupon.
    const previousCoupon = coupons.find(
      ({ couponid, programid }) => couponid === data.couponid && programid === data.programid,
    );
    // With `[A, B]` stored, a new version of B takes B's position, and an unknown C gives `[A, B,
    // C]`.
    const updatedCoupons = previousCoupon
      ? coupons.map((coupon) => (coupon === previousCoupon ? data : coupon))
      : [...coupons, data];
    return { ...state, coupons: { ...state.coupons, [token]: updatedCoupons } };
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
