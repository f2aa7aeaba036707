import type { CheckoutTransaction } from '@/modules/payments/schemas';

import { toCentavos } from '../../money.ts';
import { checkResponseType } from '../../responseTypes.ts';
import type { PatientRecord } from '../records/RecordStore.ts';
import { isGiftCard, serializeDiscount, type Voucher } from '../wallet/Voucher.ts';

/** The details of a bill. All amounts are in pesos. */
export type BillDetails = {
  id: string;
  /**
   * The type of the bill, such as "bookingrequest_app" or "pharmacycheckout". Some coupons are only valid for certain
   * types of bills.
   */
  type: string;
  accountid: string;
  title: string;
  subtotal: number;
  serviceCharge?: number;
  /** For these payment methods, the app creates the URL of the payment page. For others, the gateway sends the URL. */
  specialMethods?: string[];
  /**
   * After the payment, the payment page opens a URL with this query, which tells the app which screen to open. Without
   * a query, the app only closes the payment page.
   */
  returnQuery?: Record<string, string>;
  onPaid?: () => void;
  /**
   * Returns the patient's record, to which the bill belongs after the payment. New patients have no record until the
   * clinic accepts their booking request.
   */
  getPatientRecord?: () => PatientRecord | undefined;
  /** Whether the booking or the order was cancelled. An unpaid bill then becomes void, and a paid bill is refunded. */
  isCancelled?: () => boolean;
};

export const statusCodes = {
  success: 0,
  cleared: 1,
  voided: 2,
  refunded: 3,
  notFound: 5,
  notPending: 8,
  invalidCoupon: 9,
  bypassNotFound: 10,
  bypassNotRedeemable: 11,
  notRedeemable: 12,
  cannotSettle: 13,
  alreadyApplied: 16,
  expired: 17,
  notStackable: 19,
  invalidParams: 20,
};

/** A bill at the payment gateway, with the coupons and gift cards that the patient has applied to it. */
export class Transaction {
  readonly billDetails: BillDetails;
  readonly vouchers: Voucher[] = [];
  /** The payment method of each payment that the patient has started, by reference number. */
  readonly methodsByReference = new Map<string, string>();
  status: 'pending' | 'cleared' | 'voided' | 'refunded' = 'pending';
  paidAt?: number;

  constructor(billDetails: BillDetails) {
    this.billDetails = billDetails;
  }

  /**
   * Calculates what each coupon and gift card pays, and the amount that remains. Coupons of the type "bypass" pay the
   * whole bill. Other coupons can't pay the service charge.
   */
  get sums() {
    const { subtotal, serviceCharge = 0 } = this.billDetails;
    let amountDue = subtotal + serviceCharge;
    const getDiscountValue = ({ type, fixedValue, percentage = 0 }: Voucher) => {
      if (type === 'bypass') return amountDue;
      return fixedValue ?? (subtotal * percentage) / 100;
    };
    const coupons = this.vouchers.filter((voucher) => !isGiftCard(voucher));
    const giftCards = this.vouchers.filter(isGiftCard);
    // Subtract the coupons first. Gift cards only pay the rest.
    const redemptions = [...coupons, ...giftCards].map((voucher) => {
      const canPayServiceCharge = isGiftCard(voucher) || voucher.type === 'bypass';
      const maxAmount = canPayServiceCharge ? amountDue : subtotal;
      const amount = toCentavos(Math.min(getDiscountValue(voucher), maxAmount));
      amountDue = toCentavos(amountDue - amount);
      return { voucher, amount };
    });
    return { subtotal, serviceCharge, redemptions, amountDue };
  }

  applyVoucher(voucher: Voucher | undefined, now: number): number {
    if (!voucher) return statusCodes.invalidCoupon;
    if (this.vouchers.includes(voucher)) return statusCodes.alreadyApplied;
    if (now >= voucher.expiresAt) return statusCodes.expired;
    const { state, type, billTypes } = voucher;
    const isForOtherBills = billTypes && !billTypes.includes(this.billDetails.type);
    if (state !== 'available' || isForOtherBills)
      return type === 'bypass' ? statusCodes.bypassNotRedeemable : statusCodes.notRedeemable;
    const hasCoupon = !this.vouchers.every(isGiftCard);
    if (hasCoupon && !isGiftCard(voucher)) return statusCodes.notStackable;
    voucher.state = 'preredeemed';
    this.vouchers.push(voucher);
    return statusCodes.success;
  }

  removeVoucher(code: unknown): number {
    const voucher = this.vouchers.find((appliedVoucher) => appliedVoucher.code === code);
    if (!voucher) return statusCodes.invalidCoupon;
    voucher.state = 'available';
    this.vouchers.splice(this.vouchers.indexOf(voucher), 1);
    return statusCodes.success;
  }

  markPaid(now: number): void {
    this.status = 'cleared';
    this.paidAt = now;
    for (const voucher of this.vouchers) {
      voucher.state = 'redeemed';
      voucher.closedAt = now;
    }
    this.billDetails.onPaid?.();
  }

  /** Refunds a paid bill, or makes an unpaid bill void. The patient can use the coupons and gift cards again. */
  cancel(): void {
    if (this.status === 'voided' || this.status === 'refunded') return;
    this.status = this.status === 'cleared' ? 'refunded' : 'voided';
    for (const voucher of this.vouchers) {
      voucher.state = 'available';
      voucher.closedAt = undefined;
    }
  }

  serialize() {
    const { subtotal, serviceCharge, redemptions, amountDue } = this.sums;
    const breakdown = { subtotal, service_charge: serviceCharge };
    return checkResponseType<CheckoutTransaction>()({
      _id: this.billDetails.id,
      type: this.billDetails.type,
      status: this.status,
      total_amount: { value: amountDue, breakdown },
      original_total_amount: { value: subtotal + serviceCharge, breakdown },
      redemption_codes: redemptions.map(({ voucher, amount }) => ({
        redeem_code: voucher.code,
        ...serializeDiscount(voucher),
        applied_discount_amount: amount,
      })),
      metadata: { payment_methods: this.billDetails.specialMethods ?? [] },
    });
  }
}
