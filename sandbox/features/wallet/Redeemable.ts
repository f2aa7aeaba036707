import type { WalletRedeemable } from '@/modules/wallet/schemas';

import { toISO } from '../../clock.ts';
import { withKnownFields } from '../../responseTypes.ts';

/** A coupon or gift card. The patient can use it for one bill. */
export type Redeemable = {
  code: string;
  name: string;
  /** "gc" is a gift card. All other types are coupons. A "bypass" coupon pays the whole bill. */
  type: 'discount' | 'doc_discount' | 'bypass' | 'gc';
  /** The value in pesos. */
  fixedValue?: number;
  /** The value as a percentage of the fee. */
  percentage?: number;
  /** The types of bills that the patient can pay with this coupon or gift card. Default: all types. */
  billTypes?: string[];
  issuedAt: number;
  expiresAt: number;
  /** "preredeemed" means that the patient has applied the coupon or gift card to an unpaid bill. */
  state: 'available' | 'preredeemed' | 'redeemed' | 'refunded';
  /** When the coupon or gift card was redeemed or refunded. */
  closedAt?: number;
  /** How the patient has paid for a gift card. Gift cards that the patient hasn't bought can't be refunded. */
  paymentMethod?: string;
};

export const isGiftCard = ({ type }: Redeemable) => type === 'gc';

export const serializeDiscount = ({ type, fixedValue = 0, percentage = 0 }: Redeemable) => ({
  discount_type: type,
  discount_fixed: fixedValue,
  discount_percent: percentage / 100,
});

/** Formats a coupon or gift card for responses. */
export function serializeRedeemable(redeemable: Redeemable, accountid: string, now: number) {
  const { code, name, fixedValue, percentage, billTypes = [], state, paymentMethod } = redeemable;
  const { issuedAt, closedAt, expiresAt } = redeemable;
  const closingDate = closedAt ? toISO(closedAt) : undefined;
  const redemptionDate = state === 'redeemed' ? closingDate : undefined;
  const commonFields = {
    redeem_code: code,
    wallet_id: `wallet${accountid}`,
    name,
    usage: serializeDiscount(redeemable),
    match_criteria: { txn_types: billTypes, txn_validity_date_end: toISO(expiresAt) },
  };
  if (!isGiftCard(redeemable))
    return withKnownFields<WalletRedeemable>()({
      ...commonFields,
      description: fixedValue ? `₱${fixedValue} off one bill` : `${percentage}% off one fee`,
      active: true,
      current_redeem_count: redemptionDate ? 1 : 0,
      max_redeem: 1,
      created_on: toISO(issuedAt),
      last_used_on: redemptionDate,
    });
  const isExpired = state === 'available' && now >= expiresAt;
  return withKnownFields<WalletRedeemable>()({
    ...commonFields,
    short_name: 'Gift Card',
    ref_no: `GC-${code.slice(-4)}`,
    status: isExpired ? 'expired' : state,
    refundable: Boolean(paymentMethod),
    issued_on: toISO(issuedAt),
    used_on: redemptionDate,
    refunded_on: state === 'refunded' ? closingDate : undefined,
    src_txn_scheme: paymentMethod,
    src_txn_acct_no: paymentMethod && '0150',
  });
}
