/** The values of `status_code` in the payment gateway's responses. */
export const StatusCodes = {
  Success: 0,
  Clear: 1,
  Void: 2,
  Refund: 3,
  PaymentGatewayError: 4,
  TransactionNotFound: 5,
  InvalidStatus: 6,
  UnknownError: 7,
  TransactionNotPending: 8,
  InvalidCoupon: 9,
  BypassNotFound: 10,
  BypassNotRedeemable: 11,
  DiscountNotRedeemable: 12,
  CannotSettle: 13,
  CouponAlreadyApplied: 16,
  CSSExpireError: 17,
  CSSGatewayError: 18,
  CouponNotStackable: 19,
  InvalidParams: 20,
  CreateIntentError: 21,
  AttachIntentError: 22,
} as const;

const couponNotAdded = 'Error adding coupon. Please try again.';
const couponNotRedeemable = 'This coupon cannot be redeemed.';

export const StatusMessages: Record<number, string> = {
  [StatusCodes.Success]: 'Coupon successfully added!',
  [StatusCodes.Clear]: couponNotAdded,
  [StatusCodes.Void]: 'This coupon has been voided already.',
  [StatusCodes.Refund]: 'This coupon has been refunded already.',
  [StatusCodes.PaymentGatewayError]: 'There was an issue with your payment.',
  [StatusCodes.TransactionNotFound]: 'This transaction is invalid.',
  [StatusCodes.InvalidStatus]: couponNotAdded,
  [StatusCodes.UnknownError]: couponNotAdded,
  [StatusCodes.TransactionNotPending]: couponNotAdded,
  [StatusCodes.InvalidCoupon]: couponNotAdded,
  [StatusCodes.BypassNotFound]: couponNotAdded,
  [StatusCodes.BypassNotRedeemable]: couponNotRedeemable,
  [StatusCodes.DiscountNotRedeemable]: couponNotRedeemable,
  [StatusCodes.CannotSettle]: 'Unable to settle bill. Please try again later.',
  [StatusCodes.CouponAlreadyApplied]: 'This coupon has already been applied.',
  [StatusCodes.CSSExpireError]: 'This coupon has expired already.',
  [StatusCodes.CSSGatewayError]: couponNotAdded,
  [StatusCodes.CouponNotStackable]: 'This coupon cannot be stacked with other coupons.',
  [StatusCodes.InvalidParams]: couponNotAdded,
  [StatusCodes.CreateIntentError]: 'Failed to Create Payment Intent!',
  [StatusCodes.AttachIntentError]: 'Failed to Attach Payment!',
};

/** With these status codes, the gateway rejects a payment because the bill is already closed. @vocabulary */
export const PayForTransactionNonSuccessNonErrorCodes: number[] = [
  StatusCodes.Void,
  StatusCodes.Clear,
  StatusCodes.Refund,
];
/** A transaction with one of these statuses is closed: nobody can pay it anymore. */
export const PayForTransactionNonSuccessNonErrorStrings = ['voided', 'cleared', 'refunded'];

/** If the gateway rejects a payment with one of these status codes, the app shows the code's `StatusMessages` text. */
export const PayForTransactionErrorCodes: number[] = [
  StatusCodes.CreateIntentError,
  StatusCodes.AttachIntentError,
  StatusCodes.CSSExpireError,
  StatusCodes.CouponNotStackable,
];

export const DiscountTypes = {
  brvDiscount: 'discount',
  docDiscount: 'doc_discount',
  docReferral: 'doc_referral',
  bypass: 'bypass',
  giftCard: 'gc',
} as const;

export const DiscountTypesNames: Record<string, string> = {
  [DiscountTypes.brvDiscount]: 'Discount Coupon',
  [DiscountTypes.docDiscount]: 'Discount Coupon',
  [DiscountTypes.docReferral]: 'Doctor Referral Discount',
  [DiscountTypes.bypass]: 'Discount Coupon (Bypass)',
  [DiscountTypes.giftCard]: 'Gift Card',
};
