import { calculateBasketTotalPrice } from './prices';

const items = [
  { profileObject: { maxprice: 10 }, quantity: 3 },
  { name: 'Typed', quantity: 2 },
];

it('sums up what the catalogue has a price for, within prescriptions and beside them', () => {
  const basket = { prescriptions: [{ items }], nonprescription: [{ unitPrice: 2.5, quantity: 2 }] };
  expect(calculateBasketTotalPrice(basket)).toBe(35);
});
