import { type ActionsOf, reducerOf } from '@/core/store/reducerOf';

import { LOYALTY_POINTS_STATUS_CODES } from './constants';
import type { PointItem, WalletAccount, WalletRedeemable } from './replies';

export type WalletState = {
  account: { loyaltypoints: number };
  /** Until the back end has told it, the balance of 0 means nothing. */
  isBalanceKnown?: boolean;
  coupons: WalletRedeemable[];
  giftcards: WalletRedeemable[];
  /** The points are a map, since a record would put ids that are numbers into an order of its own. */
  loyalty: { amount: number; points: ReadonlyMap<string, PointItem> };
};

const initialState: WalletState = {
  account: { loyaltypoints: 0 },
  coupons: [],
  giftcards: [],
  loyalty: { amount: 0, points: new Map() },
};

export const Wallet = {
  setCoupons: (payload: WalletRedeemable[]) => ({ type: 'Wallet/SET_COUPONS', payload }) as const,
  setGiftCards: (payload: WalletRedeemable[]) => ({ type: 'Wallet/SET_GIFTCARDS', payload }) as const,
  /** @unused */
  setWalletAccount: (payload?: WalletAccount) => ({ type: 'Wallet/SET_WALLET_ACOUNT', payload }) as const,
  updateWalletAccount: (payload?: WalletAccount) => ({ type: 'Wallet/UPDATE_WALLET_ACOUNT', payload }) as const,
  setLoyaltyPoints: (payload?: PointItem[]) => ({ type: 'Wallet/Loyalty/SET_LOYALTY_POINTS', payload }) as const,
  /** Joins them to those that are known. What is claimed never goes back to pending. */
  updateLoyaltyPoints: (payload?: PointItem[]) => ({ type: 'Wallet/Loyalty/UPDATE_LOYALTY_POINTS', payload }) as const,
};

export const walletReducer = reducerOf<WalletState, ActionsOf<typeof Wallet>>(initialState, {
  'Wallet/SET_COUPONS': (state, { payload: coupons }) => ({ ...state, coupons }),
  'Wallet/SET_GIFTCARDS': (state, { payload: giftcards }) => ({ ...state, giftcards }),
  'Wallet/SET_WALLET_ACOUNT': (state, { payload }) => withAccount(state, payload ?? state.account),
  'Wallet/UPDATE_WALLET_ACOUNT': (state, { payload }) =>
    withAccount(state, { ...state.account, loyaltypoints: payload?.loyaltypoints }),
  'Wallet/Loyalty/SET_LOYALTY_POINTS': (state, { payload }) => (payload ? withPoints(state, payload) : state),
  'Wallet/Loyalty/UPDATE_LOYALTY_POINTS': (state, { payload = [] }) =>
    withPoints(state, [...state.loyalty.points.values(), ...payload].sort(byRank)),
});

function withAccount(state: WalletState, account: WalletAccount): WalletState {
  const amount = account.loyaltypoints ?? state.account.loyaltypoints;
  const isBalanceKnown = state.isBalanceKnown || account.loyaltypoints !== undefined;
  return {
    ...state,
    isBalanceKnown,
    account: { ...account, loyaltypoints: amount },
    loyalty: { ...state.loyalty, amount },
  };
}

const withPoints = (state: WalletState, items: PointItem[]): WalletState => ({
  ...state,
  loyalty: { ...state.loyalty, points: new Map(items.map((item) => [item.id, item])) },
});

const byRank = (a: PointItem, b: PointItem) =>
  LOYALTY_POINTS_STATUS_CODES[a.status] - LOYALTY_POINTS_STATUS_CODES[b.status];
