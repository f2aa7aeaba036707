import { getCurrentTime } from '@/core/clock';
import { toInstant } from '@/core/dates/instants';
import { DiscountTypes } from '@/modules/payments/constants';
import type { RedemptionRecord } from '@/modules/payments/schemas';

import { GiftCardStatuses } from './constants';
import type { WalletRedeemable } from './schemas';

/**
 * A coupon or gift card from the wallet or from a bill. A bill can have a coupon that isn't in the wallet, because the
 * patient can type a code.
 */
export type CouponOrGiftCard = WalletRedeemable | RedemptionRecord;

/** Whether the coupon or gift card comes from a bill. Only those from the wallet have a `wallet_id`. */
export const isRedemptionSchemaType = (item: CouponOrGiftCard): item is RedemptionRecord => !('wallet_id' in item);

function getDiscount(item: CouponOrGiftCard) {
  const discount = isRedemptionSchemaType(item) ? item : item.usage;
  return discount ?? {};
}

export const isGiftCard = (item: CouponOrGiftCard): boolean =>
  getDiscount(item).discount_type === DiscountTypes.giftCard;

/** Whether the coupon or gift card reduces the price. */
export function isRedeemablePositive(item: CouponOrGiftCard): boolean {
  const { discount_fixed = 0, discount_percent = 0 } = getDiscount(item);
  return discount_fixed > 0 || discount_percent > 0;
}

const getExpiryDate = (item: WalletRedeemable) => item.match_criteria?.txn_validity_date_end ?? '';

/** False if the expiry date is missing or invalid. The back end checks the date again when the patient pays. */
const isExpired = (item: WalletRedeemable) => getCurrentTime().isAfter(toInstant(getExpiryDate(item)));

export function isCouponActive(coupon: WalletRedeemable): boolean {
  const hasRedemptionsLeft = (coupon.current_redeem_count ?? 0) < (coupon.max_redeem ?? 0);
  return !!coupon.active && hasRedemptionsLeft && !isExpired(coupon);
}

export const isGiftCardActive = (card: WalletRedeemable): boolean =>
  card.status === GiftCardStatuses.Available && !isExpired(card);

export function checkRedeemableMatchCriteria({ match_criteria }: WalletRedeemable, billType = ''): boolean {
  const allowedTypes: string[] = match_criteria?.txn_types ?? [];
  return !allowedTypes.length || allowedTypes.includes(billType);
}

/**
 * Compares two items by their expiry dates, for `sort`. By default, the item that expires last comes first. A missing
 * or invalid date counts as the earliest.
 */
export function sortByDate(a: WalletRedeemable, b: WalletRedeemable, descending = true): number {
  const getExpiryTime = (item: WalletRedeemable) => toInstant(getExpiryDate(item)).valueOf() || 0;
  const difference = getExpiryTime(a) - getExpiryTime(b);
  return descending ? -difference : difference;
}
