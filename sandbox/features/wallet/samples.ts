import { day } from '../../clock.ts';
import type { Redeemable } from './Redeemable.ts';

export type Offer = Pick<Redeemable, 'code' | 'name' | 'type'> & Partial<Redeemable>;

/** Good for 90 days from when it is issued, unless it says otherwise. */
export const issued = (offer: Offer, at: number): Redeemable => ({
  state: 'available',
  issued: at,
  end: at + 90 * day,
  ...offer,
});

/** The app shows no value on a usable card, so its name has to tell it. */
export const giftCard = (pesos: number) =>
  ({ name: `₱${pesos.toLocaleString('en-US')} Gift Card`, type: 'gc', fixed: pesos }) as const;

/** What anybody can add to the wallet by its code. */
export const openOffers: Offer[] = [
  { code: 'WELCOME50', name: 'Welcome Coupon', type: 'discount', fixed: 50 },
  { code: 'LABS15', name: 'Home Service Labs Coupon', type: 'discount', percent: 15, billTypes: ['homeservicelabs'] },
  { code: 'GIFT250', ...giftCard(250) },
];

export function sampleWallet(now: number): Redeemable[] {
  const ago = (days: number) => now - days * day;
  const bookings = ['bookingrequest', 'bookingrequest_app'];
  return [
    issued({ code: 'CONSULT100', name: 'Consultation Coupon', type: 'discount', fixed: 100 }, ago(4)),
    issued(
      { code: 'FOLLOWUP20', name: 'Follow-up Discount', type: 'doc_discount', percent: 20, billTypes: bookings },
      ago(9),
    ),
    issued(
      { code: 'FREEVISIT', name: 'Free Consultation', type: 'bypass', percent: 100, billTypes: bookings },
      ago(12),
    ),
    issued(
      { code: 'MEDS75', name: 'Pharmacy Coupon', type: 'discount', fixed: 75, billTypes: ['pharmacycheckout'] },
      ago(20),
    ),
    issued(
      {
        code: 'FIRST150',
        name: 'First Visit Coupon',
        type: 'discount',
        fixed: 150,
        state: 'redeemed',
        closed: ago(45),
      },
      ago(60),
    ),
    issued({ code: 'SUMMER10', name: 'Summer Coupon', type: 'discount', percent: 10 }, ago(120)),
    issued({ ...giftCard(1000), code: 'GC7K2M1000', boughtWith: 'GCASH' }, ago(6)),
    issued({ ...giftCard(300), code: 'GC4T9B0300' }, ago(15)),
    issued({ ...giftCard(500), code: 'GC5R8D0500', boughtWith: 'CARD', state: 'redeemed', closed: ago(30) }, ago(50)),
    issued({ ...giftCard(650), code: 'GC3W6H0650', boughtWith: 'GCASH', state: 'refunded', closed: ago(62) }, ago(70)),
  ];
}

/** What points buy: each is a gift card over so many pesos. */
export const rewards = [
  { code: 'REWARD50', title: '₱50 Gift Card', points: 100, pesos: 50 },
  { code: 'REWARD150', title: '₱150 Gift Card', points: 250, pesos: 150 },
  { code: 'REWARD500', title: '₱500 Gift Card', points: 750, pesos: 500 },
];
