import { path, query } from '@/core/requests/path';

export const ENDPOINTS = {
  allCoupons: '/wallet/coupons',
  allGiftCards: '/wallet/giftcards',
  refundRequest: (code: string) => path`/wallet/giftcards/${code}/refund`,
  walletAccount: '/wallet/account',
  loyaltyPoints: (status?: string) => `/wallet/loyaltypoints${query({ status })}`,
  unclaimedLoyaltyPoints: '/wallet/loyaltypoints/unclaimed',
  claimLoyaltyPoints: (id: string) => path`/wallet/loyaltypoints/claim/${id}`,
  claimAllLoyaltyPoints: '/wallet/loyaltypoints/claim/all',
  /** The back end expects "/api" twice: here and at the end of the base URL. */
  prescriptionURL: (code: string) => path`/api/wallet/loyaltypoints/prescription/${code}`,
  rewardCatalog: '/wallet/loyaltypoints/catalog',
  redeemReward: '/wallet/loyaltypoints/redeem',

  // The coupons of patient programmes, which aren't in the wallet.
  coupons: '/coupons',
  coupon: (id: string) => path`/coupons/${id}`,
  programInvite: '/coupons/programinvite',
};
