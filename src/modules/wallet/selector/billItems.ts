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

export type ItemKind = 'coupon' | 'giftcard';
/**
 * A coupon or gift card in the bottom sheet. It comes from the wallet or from the bill: the patient can also apply a
 * code that isn't in the wallet.
 */
export type SheetItem = WalletRedeemable | RedemptionRecord;
export type Section = { id: ItemKind; title: string; items: SheetItem[] };
export type Sections = Record<ItemKind, Section>;
/** A bill at the payment gateway. Missing or incomplete until it has been fetched. */
export type Bill = Partial<CheckoutTransaction> | null | undefined;

export const emptySections: Sections = {
  coupon: { id: 'coupon', title: 'Coupons', items: [] },
  giftcard: { id: 'giftcard', title: 'Gift Cards', items: [] },
};

export const getRedeemableKind = (item: SheetItem): ItemKind => (isGiftCard(item) ? 'giftcard' : 'coupon');

/** Returns the coupons and gift cards that have been applied to the bill. */
export const getAppliedItems = (bill: Bill): RedemptionRecord[] => bill?.redemption_codes ?? [];

/** Ignores upper case and outer spaces, because the payment gateway can return a typed code without them. */
export const isSameCode = (code: string, otherCode: string): boolean =>
  code.trim().toLowerCase() === otherCode.trim().toLowerCase();

const compareRedeemableTypes = (a: Section, b: Section) => a.title.localeCompare(b.title);
const compareRedeemables = (a: SheetItem, b: SheetItem) => a.redeem_code.localeCompare(b.redeem_code);

/** Returns the sections that have items, sorted by title. */
export function convertToSectionList(sections: Sections): Section[] {
  const filledSections = Object.values(sections).filter(({ items }) => items.length > 0);
  return filledSections.sort(compareRedeemableTypes);
}

export const getSectionItems = (sections: Sections): SheetItem[] =>
  Object.values(sections).flatMap(({ items }) => items);

export const getRedeemableCodeStrings = (sections: Sections): string[] =>
  getSectionItems(sections).map(({ redeem_code }) => redeem_code);

export function addMissingItems(sections: Sections, items: SheetItem[]): Sections {
  const existingCodes = getRedeemableCodeStrings(sections);
  const missingItems = items.filter(({ redeem_code }) => !existingCodes.includes(redeem_code));
  const addToSection = (section: Section): Section => {
    const newItems = missingItems.filter((item) => getRedeemableKind(item) === section.id);
    return { ...section, items: [...section.items, ...newItems] };
  };
  return { coupon: addToSection(sections.coupon), giftcard: addToSection(sections.giftcard) };
}

/** Items from the wallet have a name. For an item that is only on the bill, returns its discount, such as "7% Off". */
export function getRedeemableName(item: SheetItem): string {
  if (!isRedemptionSchemaType(item)) return item.name ?? item.redeem_code;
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

/** Whether nothing is left to pay. */
export const isTransactionZeroed = (bill: Bill): boolean => bill?.total_amount?.value === 0;

/** Whether the bill is voided, paid or refunded. The payment gateway then accepts no more payments or coupons. */
export const isTransactionClosed = (bill: Bill): boolean =>
  PayForTransactionNonSuccessNonErrorStrings.includes(bill?.status ?? '');

type BillItemOptions = { itemKind: ItemKind; walletItems: WalletRedeemable[]; bill: Bill };

/** Returns the coupons or gift cards that the patient can use for the bill or has already applied to it. */
export function getRedeemablesForBill({ itemKind, walletItems, bill }: BillItemOptions): SheetItem[] {
  const appliedItems = getAppliedItems(bill);
  const appliedCodes = appliedItems.map(({ redeem_code }) => redeem_code);
  const isActive = itemKind === 'giftcard' ? isGiftCardActive : isCouponActive;

  const usableItems = walletItems.filter((item) => {
    const isForThisBill = checkRedeemableMatchCriteria(item, bill?.type);
    return isForThisBill && (isActive(item) || appliedCodes.includes(item.redeem_code));
  });
  const appliedItemsOfKind = appliedItems.filter((item) => getRedeemableKind(item) === itemKind);
  const allItems: SheetItem[] = [...usableItems, ...appliedItemsOfKind];

  // An applied item can also be in the wallet. Keep only the item from the wallet, which comes first and has a name.
  const isFirstWithCode = ({ redeem_code }: SheetItem, index: number) =>
    allItems.findIndex((item) => item.redeem_code === redeem_code) === index;
  return allItems.filter(isFirstWithCode).sort(compareRedeemables);
}
