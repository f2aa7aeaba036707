/*
 * Describes the replies of the wallet's back end as shapes, which check a value at run time and
 * also supply its TypeScript type. Small shapes for a redeemable, a purchase's points, an account
 * and a reward are combined into one shape per reply. Replies that carry their content in `data`
 * go through `withData`, which checks the result first and hands on just the content.
 */
import { success } from '@/core/replies/results';
import {
  flag,
  id,
  ifMissing,
  instant,
  listOf,
  number,
  oneOf,
  optional,
  or,
  recordOf,
  type Shape,
  type Shaped,
  text,
} from '@/core/replies/shapes';
import { discountFields } from '@/modules/payments/replies';

import { LOYALTY_POINTS_STATUSES, STATUS_CODES } from './constants';
import { coupon } from './coupons';

/** A coupon or gift card in the wallet. */
const redeemable = recordOf({
  redeem_code: id,
  wallet_id: or(id, ''),
  name: optional(text),
  short_name: optional(text),
  description: optional(text),
  ref_no: optional(id),
  usage: optional(recordOf(discountFields)),
  match_criteria: optional(
    recordOf({
      /** The kinds of bills that it is good for; all where it names none. */
      txn_types: or(listOf(text), []),
      txn_validity_date_end: optional(instant),
    }),
  ),

  // Of a coupon.
  active: optional(flag),
  current_redeem_count: optional(number),
  max_redeem: optional(number),
  created_on: optional(instant),
  last_used_on: optional(instant),

  // Of a gift card.
  status: optional(text),
  refundable: optional(flag),
  issued_on: optional(instant),
  used_on: optional(instant),
  refunded_on: optional(instant),
  /** How it was paid for, and the last digits of that account. */
  src_txn_scheme: optional(text),
  src_txn_acct_no: optional(id),
});

/**
 * `unknown` is what a status becomes if it is neither claimed nor pending, so one odd status
 * doesn't cost the patient the whole list.
 */
const { claimed, pending, unknown } = LOYALTY_POINTS_STATUSES;

/** The points that one purchase has earned. */
const pointItem = recordOf({
  id,
  status: or(oneOf(claimed, pending), unknown),
  pointsearned: optional(number),
  transactionamount: optional(number),
  fulfillmentdate: optional(instant),
  partnercode: optional(text),
  branchcode: optional(id),
  prescriptioncode: optional(id),
});

const walletAccount = recordOf({ loyaltypoints: optional(number) });
const reward = recordOf({ code: id, title: or(text, ''), points: number, description: optional(text) });

/**
 * Derived from the shapes, so a field that is changed above changes here too, and the compiler
 * finds the code that it affects.
 */
export type WalletRedeemable = Shaped<typeof redeemable>;
export type PointItem = Shaped<typeof pointItem>;
export type WalletAccount = Shaped<typeof walletAccount>;
export type Reward = Shaped<typeof reward>;

/**
 * Unlike the replies below, this one accepts any numeric `result`, or none, so the caller has to
 * look at it. Either list can be missing.
 */
export const walletPageReply = recordOf({
  result: optional(number),
  coupons: optional(listOf(redeemable)),
  giftcards: optional(listOf(redeemable)),
});
export const refundReply = recordOf({ result: oneOf(STATUS_CODES.Successful), giftCard: optional(redeemable) });

/**
 * Wraps the shape of the content in a check of the result. The type has no trace of the envelope,
 * so callers get the content directly.
 */
const withData = <Data>(data: Shape<Data>): Shape<Data> => {
  const envelope = recordOf({ result: success });
  // The order matters: `data` is read only after the envelope has passed, which is what makes the
  // cast acceptable. If the envelope fails, its falsy result is returned and the content is not
  // examined.
  return (given) => envelope(given) && data((given as { data?: unknown }).data);
};

export const walletAccountReply = withData(walletAccount);
/** The points are spent, whether or not it tells how many are left. */
export const redeemedReply = withData(ifMissing(walletAccount, {} as WalletAccount));
export const pointItemsReply = withData(ifMissing(listOf(pointItem), []));
/**
 * Missing fields inside `data` count as 0 points and no transactions, but `data` itself has no
 * default here, unlike in the lists around it.
 */
export const claimReply = withData(
  recordOf({ pointsearned: or(number, 0), transactions: or(listOf(pointItem), [] as PointItem[]) }),
);
export const rewardsReply = withData(ifMissing(listOf(reward), []));
export const prescriptionReply = withData(recordOf({ signedurl: optional(text) }));

export const couponsReply = recordOf({ result: success, coupons: listOf(coupon) });
export const availmentReply = recordOf({ result: success, orderid: optional(id) });
/**
 * `||` turns an empty id into `undefined`, so that it isn't taken for a real one.
 */
export const signUpReply = recordOf({ result: success, responseid: (given) => id(given) || undefined });
