import { calculateBasketTotalPrice } from './prices';

const items = [
  { profileObject: { maxprice: 10 }, quantity: 3 },
  { name: 'Typed', quantity: 2 },
];

it('adds up the catalogue prices of items with and without a prescription', () => {
  const basket = { prescriptions: [{ items }], nonprescription: [{ unitPrice: 2.5, quantity: 2 }] };
  expect(calculateBasketTotalPrice(basket)).toBe(35);
});
