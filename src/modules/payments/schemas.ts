import { fallback, type Infer, id, listOf, number, objectOf, oneOf, optional, text } from '@/core/schemas/schema';

import { StatusCodes } from './constants';

export const discountFields = {
  discount_type: optional(text),
  discount_fixed: optional(number),
  discount_percent: optional(number),
};

/** A coupon or gift card as it stands on a bill. */
const redemption = objectOf({ ...discountFields, redeem_code: id, applied_discount_amount: optional(number) });

/** In pesos. */
const amount = objectOf({
  value: optional(number),
  breakdown: optional(objectOf({ subtotal: optional(number), service_charge: optional(number) })),
});

/** A bill as the gateway knows it. */
const transaction = objectOf({
  _id: id,
  type: optional(text),
  status: optional(text),
  /** What is due after coupons and gift cards. */
  total_amount: optional(amount),
  original_total_amount: optional(amount),
  redemption_codes: fallback(listOf(redemption), []),
  metadata: optional(objectOf({ payment_methods: optional(listOf(text)) })),
});

const success = oneOf(StatusCodes.Success);

export const transactionResponseSchema = objectOf({ status_code: success, data: transaction });
export const settledResponseSchema = objectOf({ status_code: success, data: optional(transaction) });
export const statusResponseSchema = objectOf({ status_code: number });
export const paymentStartResponseSchema = objectOf({
  status_code: optional(number),
  checkout_url: optional(text),
  data: optional(objectOf({ gateway: optional(text), ref_no: optional(id) })),
});

export type RedemptionRecord = Infer<typeof redemption>;
export type CheckoutTransaction = Infer<typeof transaction>;
export type PaymentStart = Infer<typeof paymentStartResponseSchema>;
