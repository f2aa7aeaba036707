import { success } from '@/core/schemas/results';
import {
  defaultIfMissing,
  fallback,
  flag,
  type Infer,
  id,
  instant,
  listOf,
  number,
  objectOf,
  oneOf,
  optional,
  type Schema,
  text,
} from '@/core/schemas/schema';
import { discountFields } from '@/modules/payments/schemas';

import { LOYALTY_POINTS_STATUSES, STATUS_CODES } from './constants';
import { couponSchema } from './programmeCoupons';

/** A coupon or gift card in the wallet. */
const redeemableSchema = objectOf({
  redeem_code: id,
  wallet_id: fallback(id, ''),
  name: optional(text),
  short_name: optional(text),
  description: optional(text),
  ref_no: optional(id),
  usage: optional(objectOf(discountFields)),
  match_criteria: optional(
    objectOf({
      /** The types of bills that the coupon or gift card can be used for. An empty list allows all types. */
      txn_types: fallback(listOf(text), []),
      txn_validity_date_end: optional(instant),
    }),
  ),

  // Only coupons have the fields from here to `last_used_on`.
  active: optional(flag),
  current_redeem_count: optional(number),
  max_redeem: optional(number),
  created_on: optional(instant),
  last_used_on: optional(instant),

  // Only gift cards have the fields from here on.
  status: optional(text),
  refundable: optional(flag),
  issued_on: optional(instant),
  used_on: optional(instant),
  refunded_on: optional(instant),
  /** The payment method that was used to buy the gift card. */
  src_txn_scheme: optional(text),
  /** The last digits of the account or card that was used to buy the gift card. */
  src_txn_acct_no: optional(id),
});

/** The points earned by one purchase. */
const pointItemSchema = objectOf({
  id,
  status: fallback(
    oneOf(LOYALTY_POINTS_STATUSES.claimed, LOYALTY_POINTS_STATUSES.pending),
    LOYALTY_POINTS_STATUSES.unknown,
  ),
  pointsearned: optional(number),
  transactionamount: optional(number),
  fulfillmentdate: optional(instant),
  partnercode: optional(text),
  branchcode: optional(id),
  prescriptioncode: optional(id),
});

const walletAccountSchema = objectOf({ loyaltypoints: optional(number) });
const rewardSchema = objectOf({ code: id, title: fallback(text, ''), points: number, description: optional(text) });

export type WalletRedeemable = Infer<typeof redeemableSchema>;
export type PointItem = Infer<typeof pointItemSchema>;
export type WalletAccount = Infer<typeof walletAccountSchema>;
export type Reward = Infer<typeof rewardSchema>;

export const walletPageResponseSchema = objectOf({
  result: optional(number),
  coupons: optional(listOf(redeemableSchema)),
  giftcards: optional(listOf(redeemableSchema)),
});
export const refundResponseSchema = objectOf({
  result: oneOf(STATUS_CODES.Successful),
  giftCard: optional(redeemableSchema),
});

/** Creates a schema that checks a response such as `{ result: 1, data: { … } }` and returns its `data`. */
function createDataResponseSchema<Data>(dataSchema: Schema<Data>): Schema<Data> {
  const successSchema = objectOf({ result: success });
  return (response) => {
    if (!successSchema(response)) return undefined;
    return dataSchema((response as { data?: unknown }).data);
  };
}

export const walletAccountResponseSchema = createDataResponseSchema(walletAccountSchema);
/** A response without data is still a success. */
export const redeemRewardResponseSchema = createDataResponseSchema(
  defaultIfMissing(walletAccountSchema, {} as WalletAccount),
);
export const pointItemsResponseSchema = createDataResponseSchema(defaultIfMissing(listOf(pointItemSchema), []));
export const claimPointsResponseSchema = createDataResponseSchema(
  objectOf({ pointsearned: fallback(number, 0), transactions: fallback(listOf(pointItemSchema), [] as PointItem[]) }),
);
export const rewardsResponseSchema = createDataResponseSchema(defaultIfMissing(listOf(rewardSchema), []));
export const signedPrescriptionResponseSchema = createDataResponseSchema(objectOf({ signedurl: optional(text) }));

export const couponsResponseSchema = objectOf({ result: success, coupons: listOf(couponSchema) });
export const couponOrderResponseSchema = objectOf({ result: success, orderid: optional(id) });
export const programmeSignUpResponseSchema = objectOf({
  result: success,
  /** `''` is invalid. */
  responseid: (input) => id(input) || undefined,
});
