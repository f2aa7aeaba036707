import { fallback, type Infer, id, listOf, number, objectOf, oneOf, optional, text } from '@/core/schemas/schema';

import { StatusCodes } from './constants';

export const discountFields = {
  discount_type: optional(text),
  discount_fixed: optional(number),
  discount_percent: optional(number),
};

/** A coupon or gift card that has been applied to a bill. */
const redemptionSchema = objectOf({ ...discountFields, redeem_code: id, applied_discount_amount: optional(number) });

/** An amount in pesos. */
const amountSchema = objectOf({
  value: optional(number),
  breakdown: optional(objectOf({ subtotal: optional(number), service_charge: optional(number) })),
});

/** A bill at the payment gateway. */
const transactionSchema = objectOf({
  _id: id,
  type: optional(text),
  status: optional(text),
  /** The amount to pay, after the deduction of coupons and gift cards. */
  total_amount: optional(amountSchema),
  original_total_amount: optional(amountSchema),
  redemption_codes: fallback(listOf(redemptionSchema), []),
  metadata: optional(objectOf({ payment_methods: optional(listOf(text)) })),
});

const successCodeSchema = oneOf(StatusCodes.Success);

export const transactionResponseSchema = objectOf({ status_code: successCodeSchema, data: transactionSchema });
export const settledResponseSchema = objectOf({ status_code: successCodeSchema, data: optional(transactionSchema) });
export const statusResponseSchema = objectOf({ status_code: number });
export const paymentStartResponseSchema = objectOf({
  status_code: optional(number),
  checkout_url: optional(text),
  data: optional(objectOf({ gateway: optional(text), ref_no: optional(id) })),
});

export type RedemptionRecord = Infer<typeof redemptionSchema>;
export type CheckoutTransaction = Infer<typeof transactionSchema>;
export type PaymentStart = Infer<typeof paymentStartResponseSchema>;
