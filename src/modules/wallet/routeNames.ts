/*
 * Names the wallet's routes and declares the parameters that each one takes.
 */
import type { GiftCardTabID, RedeemableType, WalletSection } from './constants';

/**
 * `as const` keeps the literal types. Without it, the names couldn't be computed keys of the
 * interface below.
 */
export const ScreenNames = {
  MyWallet: 'Flow__VXWallet/MyWallet',
  CouponsAll: 'Flow__VXWallet/CouponsAll',
  RedeemableDetail: 'Flow__VXWallet/Screen__RedeemableDetail',
  GiftCardsAll: 'Flow__VXWallet/GiftCardsAll',
  LoyaltyDashboard: 'Flow__VXWallet/LoyaltyDashboard',
} as const;

/**
 * Merges with the other global declarations of `RouteParams`.
 */
declare global {
  interface RouteParams {
    [ScreenNames.MyWallet]: { selectedID?: WalletSection } | undefined;
    [ScreenNames.CouponsAll]: undefined;
    [ScreenNames.GiftCardsAll]: { id?: GiftCardTabID } | undefined;
    [ScreenNames.LoyaltyDashboard]: undefined;
    [ScreenNames.RedeemableDetail]: { type: RedeemableType; redeemCode: string };
  }
}
