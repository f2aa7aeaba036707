import { DiscountTypes, PayForTransactionNonSuccessNonErrorStrings } from '@/modules/payments/constants';
import type { CheckoutTransaction, RedemptionRecord } from '@/modules/payments/schemas';

import {
  type CouponOrGiftCard,
  checkRedeemableMatchCriteria,
  isCouponActive,
  isRedemptionSchemaType as isFromBill,
  isGiftCard,
  isGiftCardActive,
} from '../redeemables';
import type { WalletRedeemable } from '../schemas';

export type ItemKind = 'coupon' | 'giftcard';
export type Section = { id: ItemKind; title: string; items: CouponOrGiftCard[] };
export type Sections = Record<ItemKind, Section>;
/** A bill at the payment gateway. Missing or incomplete until the app has fetched it. */
export type Bill = Partial<CheckoutTransaction> | null | undefined;

export const emptySections: Sections = {
  coupon: { id: 'coupon', title: 'Coupons', items: [] },
  giftcard: { id: 'giftcard', title: 'Gift Cards', items: [] },
};

export const getRedeemableKind = (item: CouponOrGiftCard): ItemKind => (isGiftCard(item) ? 'giftcard' : 'coupon');

/** Returns the coupons and gift cards that have been applied to the bill. */
export const getAppliedItems = (bill: Bill): RedemptionRecord[] => bill?.redemption_codes ?? [];

/** Ignores case and surrounding spaces, because the payment gateway can change both in a typed code. */
export const isSameCode = (code: string, otherCode: string): boolean =>
  code.trim().toLowerCase() === otherCode.trim().toLowerCase();

const compareRedeemableTypes = (a: Section, b: Section) => a.title.localeCompare(b.title);
const compareRedeemables = (a: CouponOrGiftCard, b: CouponOrGiftCard) => a.redeem_code.localeCompare(b.redeem_code);

/** Returns the sections that have items, sorted by title. */
export function convertToSectionList(sections: Sections): Section[] {
  const filledSections = Object.values(sections).filter(({ items }) => items.length > 0);
  return filledSections.sort(compareRedeemableTypes);
}

export const getSectionItems = (sections: Sections): CouponOrGiftCard[] =>
  Object.values(sections).flatMap(({ items }) => items);

export const getRedeemableCodeStrings = (sections: Sections): string[] =>
  getSectionItems(sections).map(({ redeem_code }) => redeem_code);

export function addMissingItems(sections: Sections, items: CouponOrGiftCard[]): Sections {
  const existingCodes = getRedeemableCodeStrings(sections);
  const missingItems = items.filter(({ redeem_code }) => !existingCodes.includes(redeem_code));
  const addToSection = (section: Section): Section => {
    const newItems = missingItems.filter((item) => getRedeemableKind(item) === section.id);
    return { ...section, items: [...section.items, ...newItems] };
  };
  return { coupon: addToSection(sections.coupon), giftcard: addToSection(sections.giftcard) };
}

export function getRedeemableName(item: CouponOrGiftCard): string {
  const isFromWallet = !isFromBill(item);
  if (isFromWallet) return item.name ?? item.redeem_code;
  // An item from a bill has no name, so describe its discount, for example as "7% Off".
  const { discount_type, discount_percent, discount_fixed = 0 } = item;
  if (discount_type === DiscountTypes.bypass) return 'Bypass Coupon';
  if (!discount_percent) return `P${discount_fixed} Off`;
  // Round, because 0.07 * 100 is 7.000000000000001.
  const percentage = Number((discount_percent * 100).toFixed(2));
  return `${percentage}% Off`;
}

/** Whether a coupon on the bill allows the patient to continue without a payment. */
export const isTransactionBypassed = (bill: Bill): boolean =>
  getAppliedItems(bill).some(({ discount_type }) => discount_type === DiscountTypes.bypass);

export const isTransactionZeroed = (bill: Bill): boolean => bill?.total_amount?.value === 0;

/** Whether the bill is voided, paid or refunded. The payment gateway accepts no payments or coupons for such a bill. */
export const isTransactionClosed = (bill: Bill): boolean =>
  PayForTransactionNonSuccessNonErrorStrings.includes(bill?.status ?? '');

type BillItemOptions = { itemKind: ItemKind; walletItems: WalletRedeemable[]; bill: Bill };

/**
 * Returns the coupons or gift cards that the patient can use for the bill or has already applied to it. All
 * `walletItems` must be of the given `itemKind`.
 */
export function getRedeemablesForBill({ itemKind, walletItems, bill }: BillItemOptions): CouponOrGiftCard[] {
  const appliedItems = getAppliedItems(bill);
  const appliedCodes = appliedItems.map(({ redeem_code }) => redeem_code);
  const isActive = itemKind === 'giftcard' ? isGiftCardActive : isCouponActive;

  const itemsFromWallet = walletItems.filter((item) => {
    const isForThisBill = checkRedeemableMatchCriteria(item, bill?.type);
    const isApplied = appliedCodes.includes(item.redeem_code);
    return isForThisBill && (isActive(item) || isApplied);
  });
  // The patient can type a code, so an applied item can be missing from the wallet.
  const itemsFromBill = appliedItems.filter((item) => getRedeemableKind(item) === itemKind);

  // An applied item can be in both lists. Keep the first one, because only the item from the wallet has a name.
  const allItems: CouponOrGiftCard[] = [...itemsFromWallet, ...itemsFromBill];
  const isFirstWithCode = ({ redeem_code }: CouponOrGiftCard, index: number) =>
    allItems.findIndex((item) => item.redeem_code === redeem_code) === index;
  const uniqueItems = allItems.filter(isFirstWithCode);
  return uniqueItems.sort(compareRedeemables);
}
