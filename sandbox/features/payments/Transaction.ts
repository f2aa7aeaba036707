import type { CheckoutTransaction } from '@/modules/payments/schemas';

import { toCentavos } from '../../money.ts';
import { withKnownFields } from '../../responseTypes.ts';
import type { PatientRecord } from '../records/RecordStore.ts';
import { isGiftCard, type Redeemable, serializeDiscount } from '../wallet/Redeemable.ts';

/** The details of a bill. Amounts are in pesos. */
export type BillDetails = {
  id: string;
  /** The type of the bill, such as "bookingrequest_app" or "pharmacycheckout". Some coupons are for certain types. */
  type: string;
  accountid: string;
  title: string;
  subtotal: number;
  serviceCharge?: number;
  /** Additional payment methods. For these, the app creates the URL of the payment page itself. */
  specialMethods?: string[];
  /** Tells the app which screen to open after the payment. Without it, the app only closes the payment page. */
  returnQuery?: Record<string, string>;
  onPaid?: () => void;
  /**
   * Returns the patient record that lists the bill once it is paid. New patients have no record until the clinic
   * accepts their request.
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
  readonly redeemables: Redeemable[] = [];
  /** The names of the payment methods with which the patient has started to pay, by the reference of the payment. */
  readonly methodsByReference = new Map<string, string>();
  status: 'pending' | 'cleared' | 'voided' | 'refunded' = 'pending';
  paidAt?: number;

  constructor(billDetails: BillDetails) {
    this.billDetails = billDetails;
  }

  /** Discounts only reduce the fee. Gift cards and bypass coupons can also pay the service charge. */
  get sums() {
    const { subtotal, serviceCharge = 0 } = this.billDetails;
    let amountDue = subtotal + serviceCharge;
    const getDiscountValue = ({ type, fixedValue, percentage = 0 }: Redeemable) => {
      if (type === 'bypass') return amountDue;
      return fixedValue ?? (subtotal * percentage) / 100;
    };
    const coupons = this.redeemables.filter((redeemable) => !isGiftCard(redeemable));
    const giftCards = this.redeemables.filter(isGiftCard);
    // Coupons come first, because the gift cards pay what remains.
    const redemptions = [...coupons, ...giftCards].map((redeemable) => {
      const canPayServiceCharge = isGiftCard(redeemable) || redeemable.type === 'bypass';
      const maxAmount = canPayServiceCharge ? amountDue : subtotal;
      const amount = toCentavos(Math.min(getDiscountValue(redeemable), maxAmount));
      amountDue = toCentavos(amountDue - amount);
      return { redeemable, amount };
    });
    return { subtotal, serviceCharge, redemptions, amountDue };
  }

  /** Applies a coupon or gift card to the bill. Returns a status code. */
  applyRedeemable(redeemable: Redeemable | undefined, now: number): number {
    if (!redeemable) return statusCodes.invalidCoupon;
    if (this.redeemables.includes(redeemable)) return statusCodes.alreadyApplied;
    if (now >= redeemable.expiresAt) return statusCodes.expired;
    const { state, type, billTypes } = redeemable;
    const isForOtherBills = billTypes && !billTypes.includes(this.billDetails.type);
    if (state !== 'available' || isForOtherBills)
      return type === 'bypass' ? statusCodes.bypassNotRedeemable : statusCodes.notRedeemable;
    const hasCoupon = !this.redeemables.every(isGiftCard);
    if (hasCoupon && !isGiftCard(redeemable)) return statusCodes.notStackable;
    redeemable.state = 'preredeemed';
    this.redeemables.push(redeemable);
    return statusCodes.success;
  }

  /** Removes a coupon or gift card from the bill. Returns a status code. */
  removeRedeemable(code: unknown): number {
    const redeemable = this.redeemables.find((appliedRedeemable) => appliedRedeemable.code === code);
    if (!redeemable) return statusCodes.invalidCoupon;
    redeemable.state = 'available';
    this.redeemables.splice(this.redeemables.indexOf(redeemable), 1);
    return statusCodes.success;
  }

  markPaid(now: number): void {
    this.status = 'cleared';
    this.paidAt = now;
    for (const redeemable of this.redeemables) {
      redeemable.state = 'redeemed';
      redeemable.closedAt = now;
    }
    this.billDetails.onPaid?.();
  }

  /** Refunds a paid bill, or makes an unpaid bill void. The patient can use the coupons and gift cards again. */
  cancel(): void {
    if (this.status === 'voided' || this.status === 'refunded') return;
    this.status = this.status === 'cleared' ? 'refunded' : 'voided';
    for (const redeemable of this.redeemables) {
      redeemable.state = 'available';
      redeemable.closedAt = undefined;
    }
  }

  /** Formats the bill for responses. */
  serialize() {
    const { subtotal, serviceCharge, redemptions, amountDue } = this.sums;
    const breakdown = { subtotal, service_charge: serviceCharge };
    return withKnownFields<CheckoutTransaction>()({
      _id: this.billDetails.id,
      type: this.billDetails.type,
      status: this.status,
      total_amount: { value: amountDue, breakdown },
      original_total_amount: { value: subtotal + serviceCharge, breakdown },
      redemption_codes: redemptions.map(({ redeemable, amount }) => ({
        redeem_code: redeemable.code,
        ...serializeDiscount(redeemable),
        applied_discount_amount: amount,
      })),
      metadata: { payment_methods: this.billDetails.specialMethods ?? [] },
    });
  }
}
