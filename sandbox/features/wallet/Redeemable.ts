import type { WalletRedeemable } from '@/modules/wallet/schemas';

import { withKnownFields } from '../../responseTypes.ts';

/** A coupon or gift card; each is good for one bill. */
export type Redeemable = {
  code: string;
  name: string;
  type: 'discount' | 'doc_discount' | 'bypass' | 'gc';
  /** What it takes off: pesos, or a share of the fee. */
  fixed?: number;
  percent?: number;
  /** The kinds of bills that it is good for; all where it names none. */
  billTypes?: string[];
  issued: number;
  end: number;
  /** "preredeemed" while it stands on a bill that is still open. */
  state: 'available' | 'preredeemed' | 'redeemed' | 'refunded';
  /** When it was redeemed or refunded. */
  closed?: number;
  /** How a gift card was bought; only one that was can be refunded. */
  boughtWith?: string;
};

export const isGiftCard = ({ type }: Redeemable) => type === 'gc';

export const usageOf = ({ type, fixed = 0, percent = 0 }: Redeemable) => ({
  discount_type: type,
  discount_fixed: fixed,
  discount_percent: percent / 100,
});

const iso = (time?: number) => (time ? new Date(time).toISOString() : undefined);

/** As the app gets it. */
export function walletRecord(item: Redeemable, accountid: string, now: number) {
  const { code, name, state, issued, closed, end, boughtWith } = item;
  const used = state === 'redeemed' ? iso(closed) : undefined;
  const common = {
    redeem_code: code,
    wallet_id: `wallet${accountid}`,
    name,
    usage: usageOf(item),
    match_criteria: { txn_types: item.billTypes ?? [], txn_validity_date_end: iso(end) },
  };
  if (!isGiftCard(item))
    return withKnownFields<WalletRedeemable>()({
      ...common,
      description: item.fixed ? `₱${item.fixed} off one bill` : `${item.percent}% off one fee`,
      active: true,
      current_redeem_count: used ? 1 : 0,
      max_redeem: 1,
      created_on: iso(issued),
      last_used_on: used,
    });
  return withKnownFields<WalletRedeemable>()({
    ...common,
    short_name: 'Gift Card',
    ref_no: `GC-${code.slice(-4)}`,
    status: state === 'available' && now >= end ? 'expired' : state,
    refundable: !!boughtWith,
    issued_on: iso(issued),
    used_on: used,
    refunded_on: state === 'refunded' ? iso(closed) : undefined,
    src_txn_scheme: boughtWith,
    src_txn_acct_no: boughtWith && '0150',
  });
}
