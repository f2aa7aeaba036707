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

const notAdded = 'Error adding coupon. Please try again.';
const notRedeemable = 'This coupon cannot be redeemed.';

export const StatusMessages: Record<number, string> = {
  [StatusCodes.Success]: 'Coupon successfully added!',
  [StatusCodes.Clear]: notAdded,
  [StatusCodes.Void]: 'This coupon has been voided already.',
  [StatusCodes.Refund]: 'This coupon has been refunded already.',
  [StatusCodes.PaymentGatewayError]: 'There was an issue with your payment.',
  [StatusCodes.TransactionNotFound]: 'This transaction is invalid.',
  [StatusCodes.InvalidStatus]: notAdded,
  [StatusCodes.UnknownError]: notAdded,
  [StatusCodes.TransactionNotPending]: notAdded,
  [StatusCodes.InvalidCoupon]: notAdded,
  [StatusCodes.BypassNotFound]: notAdded,
  [StatusCodes.BypassNotRedeemable]: notRedeemable,
  [StatusCodes.DiscountNotRedeemable]: notRedeemable,
  [StatusCodes.CannotSettle]: 'Unable to settle bill. Please try again later.',
  [StatusCodes.CouponAlreadyApplied]: 'This coupon has already been applied.',
  [StatusCodes.CSSExpireError]: 'This coupon has expired already.',
  [StatusCodes.CSSGatewayError]: notAdded,
  [StatusCodes.CouponNotStackable]: 'This coupon cannot be stacked with other coupons.',
  [StatusCodes.InvalidParams]: notAdded,
  [StatusCodes.CreateIntentError]: 'Failed to Create Payment Intent!',
  [StatusCodes.AttachIntentError]: 'Failed to Attach Payment!',
};

/** A bill that is closed already: as a payment start tells it, and as its transaction does. @vocabulary */
export const PayForTransactionNonSuccessNonErrorCodes: number[] = [
  StatusCodes.Void,
  StatusCodes.Clear,
  StatusCodes.Refund,
];
export const PayForTransactionNonSuccessNonErrorStrings = ['voided', 'cleared', 'refunded'];

/** Refusals of a payment start whose text is shown. */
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
