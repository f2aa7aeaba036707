import { dayMs } from '../../clock.ts';
import type { Voucher } from './Voucher.ts';

/** The fields of a new voucher (a coupon or a gift card). */
export type VoucherOffer = Pick<Voucher, 'code' | 'name' | 'type'> & Partial<Voucher>;

/** Creates a voucher that is valid for 90 days, unless the offer contains `expiresAt`. */
export const createVoucher = (offer: VoucherOffer, issuedAt: number): Voucher => ({
  state: 'available',
  issuedAt,
  expiresAt: issuedAt + 90 * dayMs,
  ...offer,
});

/** The name contains the value. Otherwise, patients couldn't see in the app how much an unused gift card is worth. */
export const createGiftCardFields = (pesos: number) =>
  ({ name: `₱${pesos.toLocaleString('en-US')} Gift Card`, type: 'gc', fixedValue: pesos }) as const;

/** Vouchers that every patient can add to the wallet by entering the code. */
export const publicOffers: VoucherOffer[] = [
  { code: 'WELCOME50', name: 'Welcome Coupon', type: 'discount', fixedValue: 50 },
  {
    code: 'LABS15',
    name: 'Home Service Labs Coupon',
    type: 'discount',
    percentage: 15,
    billTypes: ['homeservicelabs'],
  },
  { code: 'GIFT250', ...createGiftCardFields(250) },
];

/** Creates the vouchers of a sample patient. Some are available, and others are redeemed, refunded or expired. */
export function createSampleWallet(now: number): Voucher[] {
  const getPastTime = (daysAgo: number) => now - daysAgo * dayMs;
  const bookingBills = ['bookingrequest', 'bookingrequest_app'];
  const createSample = ({ daysAgo, ...offer }: VoucherOffer & { daysAgo: number }) =>
    createVoucher(offer, getPastTime(daysAgo));
  return [
    createSample({ daysAgo: 4, code: 'CONSULT100', name: 'Consultation Coupon', type: 'discount', fixedValue: 100 }),
    createSample({
      daysAgo: 9,
      code: 'FOLLOWUP20',
      name: 'Follow-up Discount',
      type: 'doc_discount',
      percentage: 20,
      billTypes: bookingBills,
    }),
    createSample({
      daysAgo: 12,
      code: 'FREEVISIT',
      name: 'Free Consultation',
      type: 'bypass',
      percentage: 100,
      billTypes: bookingBills,
    }),
    createSample({
      daysAgo: 20,
      code: 'MEDS75',
      name: 'Pharmacy Coupon',
      type: 'discount',
      fixedValue: 75,
      billTypes: ['pharmacycheckout'],
    }),
    createSample({
      daysAgo: 60,
      code: 'FIRST150',
      name: 'First Visit Coupon',
      type: 'discount',
      fixedValue: 150,
      state: 'redeemed',
      closedAt: getPastTime(45),
    }),
    createSample({ daysAgo: 120, code: 'SUMMER10', name: 'Summer Coupon', type: 'discount', percentage: 10 }),
    createSample({ daysAgo: 6, ...createGiftCardFields(1000), code: 'GC7K2M1000', paymentMethod: 'GCASH' }),
    createSample({ daysAgo: 15, ...createGiftCardFields(300), code: 'GC4T9B0300' }),
    createSample({
      daysAgo: 50,
      ...createGiftCardFields(500),
      code: 'GC5R8D0500',
      paymentMethod: 'CARD',
      state: 'redeemed',
      closedAt: getPastTime(30),
    }),
    createSample({
      daysAgo: 70,
      ...createGiftCardFields(650),
      code: 'GC3W6H0650',
      paymentMethod: 'GCASH',
      state: 'refunded',
      closedAt: getPastTime(62),
    }),
  ];
}

/** Gift cards that patients can buy with loyalty points. */
export const rewards = [
  { code: 'REWARD50', title: '₱50 Gift Card', points: 100, pesos: 50 },
  { code: 'REWARD150', title: '₱150 Gift Card', points: 250, pesos: 150 },
  { code: 'REWARD500', title: '₱500 Gift Card', points: 750, pesos: 500 },
];
