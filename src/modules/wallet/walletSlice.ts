import { reducerOf } from '@/core/store/reducerOf';

export type WalletState = {
  account: { loyaltypoints: number };
  coupons: unknown[];
  giftcards: unknown[];
  loyalty: { amount: number; points: Record<string, unknown> };
};

const initialState: WalletState = {
  account: { loyaltypoints: 0 },
  coupons: [],
  giftcards: [],
  loyalty: { amount: 0, points: {} },
};

export const walletReducer = reducerOf<WalletState, never>(initialState, {});
