import { instantNow } from '@/core/clock';
import { toInstant } from '@/core/dates/instants';
import { DiscountTypes } from '@/modules/payments/constants';
import type { RedemptionRecord } from '@/modules/payments/replies';

import { GiftCardStatuses } from './constants';
import type { WalletRedeemable } from './replies';

type Item = WalletRedeemable | RedemptionRecord;

/** Whether it stands on a bill, rather than lies in the wallet. */
export const isRedemptionSchemaType = (item: Item): item is RedemptionRecord => !('wallet_id' in item);

const discountOf = (item: Item) => ('wallet_id' in item ? item.usage : item) ?? {};

export const isGiftCard = (item: Item): boolean => discountOf(item).discount_type === DiscountTypes.giftCard;

export function isRedeemablePositive(item: Item): boolean {
  const { discount_fixed = 0, discount_percent = 0 } = discountOf(item);
  return discount_fixed > 0 || discount_percent > 0;
}

const endOf = (item: WalletRedeemable) => item.match_criteria?.txn_validity_date_end;
/** An end that can't be read is none: the back end decides at the payment. */
const isInTime = (item: WalletRedeemable) => !instantNow().isAfter(toInstant(endOf(item) ?? ''));

export const isCouponActive = (coupon: WalletRedeemable): boolean =>
  !!coupon.active && (coupon.current_redeem_count ?? 0) < (coupon.max_redeem ?? 0) && isInTime(coupon);

export const isGiftCardActive = (card: WalletRedeemable): boolean =>
  card.status === GiftCardStatuses.Available && isInTime(card);

/** Whether it is good for a bill of this type. */
export function checkRedeemableMatchCriteria({ match_criteria }: WalletRedeemable, type = ''): boolean {
  const types: string[] = match_criteria?.txn_types ?? [];
  return !types.length || types.includes(type);
}

/** By the end of validity; none, or one that can't be read, counts as the earliest. */
export function sortByDate(a: WalletRedeemable, b: WalletRedeemable, descending = true): number {
  const timeOf = (item: WalletRedeemable) => toInstant(endOf(item) ?? '').valueOf() || 0;
  const later = timeOf(a) - timeOf(b);
  return descending ? -later : later;
}
