import { reducerOf } from '@/core/store/reducerOf';

export type RedeemableState = {
  coupons: Record<string, unknown[]>;
  couponsLastUpdated: string;
  lastForm: Record<string, unknown>;
  lastFormUpdated: Record<string, string>;
  programInvites: unknown[];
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

export const Redeemable = {};

export const redeemableReducer = reducerOf<RedeemableState, never>(initialState, {});
