import { DiscountTypes, PayForTransactionNonSuccessNonErrorStrings } from '@/modules/payments/constants';
import type { CheckoutTransaction, RedemptionRecord } from '@/modules/payments/replies';

import {
  checkRedeemableMatchCriteria,
  isCouponActive,
  isGiftCard,
  isGiftCardActive,
  isRedemptionSchemaType,
} from '../redeemables';
import type { WalletRedeemable } from '../replies';

export type Kind = 'coupon' | 'giftcard';
export type Listed = WalletRedeemable | RedemptionRecord;
export type Section = { id: Kind; title: string; data: Listed[] };
export type Sections = Record<Kind, Section>;
/** A bill of which the gateway may not have told yet. */
export type Transaction = Partial<CheckoutTransaction> | null | undefined;

export const emptySections: Sections = {
  coupon: { id: 'coupon', title: 'Coupons', data: [] },
  giftcard: { id: 'giftcard', title: 'Gift Cards', data: [] },
};

export const kindOf = (item: Listed): Kind => (isGiftCard(item) ? 'giftcard' : 'coupon');
export const appliedOn = (transaction: Transaction): RedemptionRecord[] => transaction?.redemption_codes ?? [];

/** The gateway may write a typed code in its own way. */
export const isSameCode = (one: string, other: string): boolean =>
  one.trim().toLowerCase() === other.trim().toLowerCase();

const compareRedeemableTypes = (a: Section, b: Section) => a.title.localeCompare(b.title);
const compareRedeemables = (a: Listed, b: Listed) => a.redeem_code.localeCompare(b.redeem_code);

export const convertToSectionList = (sections: Sections): Section[] =>
  Object.values(sections)
    .filter(({ data }) => data.length)
    .sort(compareRedeemableTypes);

export const itemsOf = (sections: Sections): Listed[] => Object.values(sections).flatMap(({ data }) => data);

export const getRedeemableCodeStrings = (sections: Sections): string[] =>
  itemsOf(sections).map(({ redeem_code }) => redeem_code);

/** With those that only a bill knows: a code can be taken off again by its record alone. */
export function withRecords(sections: Sections, records: RedemptionRecord[]): Sections {
  const listed = getRedeemableCodeStrings(sections);
  const others = records.filter(({ redeem_code }) => !listed.includes(redeem_code));
  const add = (section: Section) => ({
    ...section,
    data: [...section.data, ...others.filter((record) => kindOf(record) === section.id)],
  });
  return { coupon: add(sections.coupon), giftcard: add(sections.giftcard) };
}

export function getRedeemableName(item: Listed): string {
  if (!isRedemptionSchemaType(item)) return item.name ?? item.redeem_code;
  const { discount_type, discount_percent, discount_fixed = 0 } = item;
  if (discount_type === DiscountTypes.bypass) return 'Bypass Coupon';
  // 0.07 times 100 is not quite 7.
  return discount_percent ? `${Number((discount_percent * 100).toFixed(2))}% Off` : `P${discount_fixed} Off`;
}

export const isTransactionBypassed = (transaction: Transaction): boolean =>
  appliedOn(transaction).some(({ discount_type }) => discount_type === DiscountTypes.bypass);

export const isTransactionZeroed = (transaction: Transaction): boolean => transaction?.total_amount?.value === 0;

/** Voided, paid or refunded: the gateway takes neither a payment nor a coupon for it any more. */
export const isTransactionClosed = (transaction: Transaction): boolean =>
  PayForTransactionNonSuccessNonErrorStrings.includes(transaction?.status ?? '');

/** What the wallet has of a kind for this bill, and what of that kind stands on the bill already. */
export function listFor(kind: Kind, wallet: WalletRedeemable[], transaction: Transaction): Listed[] {
  const applied = appliedOn(transaction);
  const isActive = kind === 'giftcard' ? isGiftCardActive : isCouponActive;
  const usable = wallet
    .filter((item) => checkRedeemableMatchCriteria(item, transaction?.type))
    .filter((item) => isActive(item) || applied.some(({ redeem_code }) => redeem_code === item.redeem_code));
  const all: Listed[] = [...usable, ...applied.filter((record) => kindOf(record) === kind)];
  return all
    .filter((item, place) => all.findIndex(({ redeem_code }) => redeem_code === item.redeem_code) === place)
    .sort(compareRedeemables);
}
