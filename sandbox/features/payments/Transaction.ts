import type { CheckoutTransaction } from '@/modules/payments/schemas';

import { toCentavos } from '../../money.ts';
import { withKnownFields } from '../../responseTypes.ts';
import type { PatientRecord } from '../records/RecordBook.ts';
import { isGiftCard, type Redeemable, usageOf } from '../wallet/Redeemable.ts';

/** What a feature wants to be paid. Amounts are in pesos. */
export type Charge = {
  id: string;
  /** As coupons name it: "bookingrequest_app", "ondemand", "pharmacycheckout", "homeservicelabs". */
  type: string;
  accountid: string;
  title: string;
  subtotal: number;
  serviceCharge?: number;
  specialMethods?: string[];
  /** Tells the app which screen to show after the payment; without it, the payment's page only closes. */
  returnQuery?: Record<string, string>;
  onPaid?: () => void;
  /** The patient record among whose bills it stands once it is paid. A new patient has none until the clinic accepts. */
  recordOf?: () => PatientRecord | undefined;
  /** Once what it is for was cancelled, an open bill is void and a paid one refunded. */
  isCalledOff?: () => boolean;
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

/** A bill at the gateway, which works out every sum itself. */
export class Transaction {
  readonly charge: Charge;
  readonly redeemables: Redeemable[] = [];
  /** The payments that were started: the name of each one's method by its reference. */
  readonly attempts = new Map<string, string>();
  status: 'pending' | 'cleared' | 'voided' | 'refunded' = 'pending';
  paidAt?: number;

  constructor(charge: Charge) {
    this.charge = charge;
  }

  /** A discount comes off the fee, and first; gift cards and a bypass pay the service charge too. */
  get sums() {
    const { subtotal, serviceCharge = 0 } = this.charge;
    let due = subtotal + serviceCharge;
    const inOrder = [...this.redeemables].sort((a, b) => Number(isGiftCard(a)) - Number(isGiftCard(b)));
    const redemptions = inOrder.map((item) => {
      const worth = item.type === 'bypass' ? due : (item.fixed ?? (subtotal * (item.percent ?? 0)) / 100);
      const amount = toCentavos(Math.min(worth, isGiftCard(item) || item.type === 'bypass' ? due : subtotal));
      due = toCentavos(due - amount);
      return { item, amount };
    });
    return { subtotal, serviceCharge, redemptions, due };
  }

  /** Gives the status code. */
  apply(item: Redeemable | undefined, now: number): number {
    if (!item) return statusCodes.invalidCoupon;
    if (this.redeemables.includes(item)) return statusCodes.alreadyApplied;
    if (now >= item.end) return statusCodes.expired;
    if (item.state !== 'available' || item.billTypes?.includes(this.charge.type) === false) {
      return item.type === 'bypass' ? statusCodes.bypassNotRedeemable : statusCodes.notRedeemable;
    }
    if (!isGiftCard(item) && !this.redeemables.every(isGiftCard)) return statusCodes.notStackable;
    item.state = 'preredeemed';
    this.redeemables.push(item);
    return statusCodes.success;
  }

  remove(code: unknown): number {
    const item = this.redeemables.find((applied) => applied.code === code);
    if (!item) return statusCodes.invalidCoupon;
    item.state = 'available';
    this.redeemables.splice(this.redeemables.indexOf(item), 1);
    return statusCodes.success;
  }

  clear(now: number): void {
    this.status = 'cleared';
    this.paidAt = now;
    for (const item of this.redeemables) Object.assign(item, { state: 'redeemed', closed: now });
    this.charge.onPaid?.();
  }

  /** Its coupons and gift cards go back into the wallet. */
  callOff(): void {
    if (this.status === 'voided' || this.status === 'refunded') return;
    this.status = this.status === 'cleared' ? 'refunded' : 'voided';
    for (const item of this.redeemables) Object.assign(item, { state: 'available', closed: undefined });
  }

  /** As the app gets it. */
  get record() {
    const { subtotal, serviceCharge, redemptions, due } = this.sums;
    const breakdown = { subtotal, service_charge: serviceCharge };
    return withKnownFields<CheckoutTransaction>()({
      _id: this.charge.id,
      type: this.charge.type,
      status: this.status,
      total_amount: { value: due, breakdown },
      original_total_amount: { value: subtotal + serviceCharge, breakdown },
      redemption_codes: redemptions.map(({ item, amount }) => ({
        redeem_code: item.code,
        ...usageOf(item),
        applied_discount_amount: amount,
      })),
      metadata: { payment_methods: this.charge.specialMethods ?? [] },
    });
  }
}
