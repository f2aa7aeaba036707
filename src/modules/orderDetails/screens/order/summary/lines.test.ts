import { separatePrescriptionsAndAttachments } from '../../../documents';
import { amountsOf, linesOf } from './lines';

const targetProduct = { quantity: 3, brandname: 'Other', newdosage: '5mg', unitPrice: 2 };
const item = { quantity: 2, brandname: 'Asked', targetProduct };
const struck = { quantity: 2, name: 'Asked', price: 'Unavailable', isStruck: true };
const found = { quantity: 3, name: 'Other 5mg', price: '₱6.00', isStruck: false };

const typed = { name: 'Gauze', remarks: '2 rolls', brandname: undefined };

it.each([
  [{ matchType: 'matched' }, [found]],
  [{ matchType: 'added_replaced' }, [struck, found]],
  [{ matchType: 'unavailable' }, [struck]],
  [{ matchType: 'unavailable', isAdded: true }, [{ ...struck, quantity: 3, name: 'Other 5mg' }]],
  [{}, [{ name: 'Asked', price: 'TBD' }]],
  [{ unitPrice: 5, quantity: undefined }, [{ name: 'Asked', price: 'TBD' }]],
  [typed, [{ quantity: undefined, name: 'Gauze - 2 rolls', price: 'TBD' }]],
  [{ ...typed, matchType: 'matched' }, [found]],
  [{ ...typed, matchType: 'unavailable' }, [{ name: 'Gauze - 2 rolls', isStruck: true }]],
])('shows an item that is %j', (fields, lines) => expect(linesOf({ ...item, ...fields })).toMatchObject(lines));

it.each([
  [{}, { subtotal: 100, total: 125 }],
  [
    { amount: 0, subtotal: 80 },
    { subtotal: 80, total: 105 },
  ],
  [
    { amount: 99, subtotal: 80 },
    { serviceFees: 50, discount: -25, total: 99 },
  ],
  [
    { amount: 25, subtotal: 0, orderData: [{ quantity: 10, unitPrice: 10, matchType: 'unavailable' }] },
    { subtotal: 0, total: 25 },
  ],
  [
    { amount: 0, subtotal: 0, deliveryfee: 0, vatdiscount: 0, orderData: [{ ...item, matchType: 'replaced' }] },
    { isPriced: false, subtotal: 6, total: 6 },
  ],
  [
    { amount: 50, vatdiscount: 0, subtotal: 0, orderData: [{ name: 'Paracetamol', remarks: '10 tablets' }] },
    { serviceFees: 50, total: 0 },
  ],
])('estimates what is missing from %j', (given, amounts) => {
  const order = { orderData: [{ quantity: 10, unitPrice: 10 }], deliveryfee: 50, vatdiscount: 25, ...given };
  expect(amountsOf(order, [])).toMatchObject(amounts);
});

it.each([
  ['abc', { prescriptions: ['c'], attachments: ['a', 'b'], ids: [] }],
  ['abcd', { prescriptions: ['a'], attachments: ['b', 'c', 'd'], ids: [] }],
  ['abcde', { prescriptions: ['a'], attachments: [], ids: ['b', 'c'], booklets: ['d', 'e'] }],
])('splits the files %s of an older order', (files, lists) => {
  expect(separatePrescriptionsAndAttachments({ files: [...files], ids: [] })).toMatchObject(lists);
});
