import type { WalletRedeemable } from '@/modules/wallet/schemas';

import { toISO } from '../../clock.ts';
import { checkResponseType } from '../../responseTypes.ts';

/** A coupon or a gift card. Each can be used once. */
export type Voucher = {
  code: string;
  name: string;
  /** "gc" is a gift card. All other types are coupons. A "bypass" coupon pays the whole bill. */
  type: 'discount' | 'doc_discount' | 'bypass' | 'gc';
  /** The value in pesos. */
  fixedValue?: number;
  /** The value as a percentage of the fee. */
  percentage?: number;
  /** The types of bills that the patient can pay with this voucher. Default: all types. */
  billTypes?: string[];
  issuedAt: number;
  expiresAt: number;
  /** "preredeemed" means that the patient has applied the voucher to a bill, but hasn't paid the bill yet. */
  state: 'available' | 'preredeemed' | 'redeemed' | 'refunded';
  /** The time at which the voucher was redeemed or refunded. */
  closedAt?: number;
  /** The payment method with which the patient has bought a gift card. Only bought gift cards can be refunded. */
  paymentMethod?: string;
};

export const isGiftCard = ({ type }: Voucher) => type === 'gc';

export const serializeDiscount = ({ type, fixedValue = 0, percentage = 0 }: Voucher) => ({
  discount_type: type,
  discount_fixed: fixedValue,
  discount_percent: percentage / 100,
});

export function serializeVoucher(voucher: Voucher, accountid: string, now: number) {
  const { code, name, fixedValue, percentage, billTypes = [], state, paymentMethod } = voucher;
  const { issuedAt, closedAt, expiresAt } = voucher;
  const closingDate = closedAt ? toISO(closedAt) : undefined;
  const redemptionDate = state === 'redeemed' ? closingDate : undefined;
  const commonFields = {
    redeem_code: code,
    wallet_id: `wallet${accountid}`,
    name,
    usage: serializeDiscount(voucher),
    match_criteria: { txn_types: billTypes, txn_validity_date_end: toISO(expiresAt) },
  };
  if (!isGiftCard(voucher))
    return checkResponseType<WalletRedeemable>()({
      ...commonFields,
      description: fixedValue ? `₱${fixedValue} off one bill` : `${percentage}% off one fee`,
      active: true,
      current_redeem_count: redemptionDate ? 1 : 0,
      max_redeem: 1,
      created_on: toISO(issuedAt),
      last_used_on: redemptionDate,
    });
  const isExpired = state === 'available' && now >= expiresAt;
  return checkResponseType<WalletRedeemable>()({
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
