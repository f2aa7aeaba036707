import { DiscountTypes, PayForTransactionNonSuccessNonErrorStrings } from '@/modules/payments/constants';
import type { CheckoutTransaction, RedemptionRecord } from '@/modules/payments/schemas';

import {
  checkRedeemableMatchCriteria,
  isCouponActive,
  isGiftCard,
  isGiftCardActive,
  isRedemptionSchemaType,
} from '../redeemables';
import type { WalletRedeemable } from '../schemas';

export type RedeemableKind = 'coupon' | 'giftcard';
/** A redeemable from the wallet, or one that was read from the bill. */
export type ListedRedeemable = WalletRedeemable | RedemptionRecord;
export type Section = { id: RedeemableKind; title: string; data: ListedRedeemable[] };
export type Sections = Record<RedeemableKind, Section>;
/** The bill. Empty or incomplete until the payment gateway has sent it. */
export type Transaction = Partial<CheckoutTransaction> | null | undefined;

export const emptySections: Sections = {
  coupon: { id: 'coupon', title: 'Coupons', data: [] },
  giftcard: { id: 'giftcard', title: 'Gift Cards', data: [] },
};

export const getRedeemableKind = (item: ListedRedeemable): RedeemableKind => (isGiftCard(item) ? 'giftcard' : 'coupon');

/** Returns the coupons and gift cards that are applied to the bill. */
export const getRedemptions = (transaction: Transaction): RedemptionRecord[] => transaction?.redemption_codes ?? [];

/** Ignores case and outer spaces, because the payment gateway may normalize a typed code. */
export const isSameCode = (code: string, otherCode: string): boolean =>
  code.trim().toLowerCase() === otherCode.trim().toLowerCase();

const compareRedeemableTypes = (a: Section, b: Section) => a.title.localeCompare(b.title);
const compareRedeemables = (a: ListedRedeemable, b: ListedRedeemable) => a.redeem_code.localeCompare(b.redeem_code);

export const convertToSectionList = (sections: Sections): Section[] =>
  Object.values(sections)
    .filter(({ data }) => data.length)
    .sort(compareRedeemableTypes);

export const getSectionItems = (sections: Sections): ListedRedeemable[] =>
  Object.values(sections).flatMap(({ data }) => data);

export const getRedeemableCodeStrings = (sections: Sections): string[] =>
  getSectionItems(sections).map(({ redeem_code }) => redeem_code);

/** Adds the redemptions that are not in the sections yet. The patient can only remove redemptions that are listed. */
export function addMissingRedemptions(sections: Sections, redemptions: RedemptionRecord[]): Sections {
  const listedCodes = getRedeemableCodeStrings(sections);
  const missingRedemptions = redemptions.filter(({ redeem_code }) => !listedCodes.includes(redeem_code));
  const addToSection = (section: Section) => ({
    ...section,
    data: [...section.data, ...missingRedemptions.filter((item) => getRedeemableKind(item) === section.id)],
  });
  return { coupon: addToSection(sections.coupon), giftcard: addToSection(sections.giftcard) };
}

export function getRedeemableName(item: ListedRedeemable): string {
  if (!isRedemptionSchemaType(item)) return item.name ?? item.redeem_code;
  const { discount_type, discount_percent, discount_fixed = 0 } = item;
  if (discount_type === DiscountTypes.bypass) return 'Bypass Coupon';
  if (!discount_percent) return `P${discount_fixed} Off`;
  // Round, because 0.07 * 100 is 7.000000000000001.
  const percentage = Number((discount_percent * 100).toFixed(2));
  return `${percentage}% Off`;
}

export const isTransactionBypassed = (transaction: Transaction): boolean =>
  getRedemptions(transaction).some(({ discount_type }) => discount_type === DiscountTypes.bypass);

export const isTransactionZeroed = (transaction: Transaction): boolean => transaction?.total_amount?.value === 0;

/** A voided, paid or refunded bill. The payment gateway accepts no more payments or coupons for it. */
export const isTransactionClosed = (transaction: Transaction): boolean =>
  PayForTransactionNonSuccessNonErrorStrings.includes(transaction?.status ?? '');

/** Returns the redeemables of one kind that the patient can use for this bill or has already applied to it. */
export function getRedeemablesForBill(
  kind: RedeemableKind,
  walletItems: WalletRedeemable[],
  transaction: Transaction,
): ListedRedeemable[] {
  const redemptions = getRedemptions(transaction);
  const isApplied = (item: WalletRedeemable) => redemptions.some(({ redeem_code }) => redeem_code === item.redeem_code);
  const isActive = kind === 'giftcard' ? isGiftCardActive : isCouponActive;

  const usableItems = walletItems
    .filter((item) => checkRedeemableMatchCriteria(item, transaction?.type))
    .filter((item) => isActive(item) || isApplied(item));
  const redemptionsOfKind = redemptions.filter((item) => getRedeemableKind(item) === kind);
  const allItems: ListedRedeemable[] = [...usableItems, ...redemptionsOfKind];

  const isFirstWithCode = ({ redeem_code }: ListedRedeemable, index: number) =>
    allItems.findIndex((item) => item.redeem_code === redeem_code) === index;
  return allItems.filter(isFirstWithCode).sort(compareRedeemables);
}
