import { calculateBasketTotalPrice } from './prices';

const items = [
  { profileObject: { maxprice: 10 }, quantity: 3 },
  { name: 'Typed', quantity: 2 },
];

it.each([
  ['the catalogue’s prices', { prescriptions: [{ items }], nonprescription: [{ unitPrice: 2.5, quantity: 2 }] }, 35],
  ['the pharmacist’s lines first', { prescriptions: [{ items, orderData: [{ unitPrice: 4, quantity: 2 }] }] }, 8],
  ['them also where there are none', { prescriptions: [{ items, orderData: [] }] }, 0],
])('the total takes %s', (_, basket, total) => expect(calculateBasketTotalPrice(basket)).toBe(total));
