/*
 * Checks how ordered items become summary lines, how missing amounts are estimated and how files
 * of older orders are sorted by position. Each table row overrides a few fields of a common
 * fixture, and the results are compared only in the listed fields.
 */
import { separatePrescriptionsAndAttachments } from '../../../documents';
import { calculateAmounts, createItemLines } from './lines';

/**
 * The quantities differ on purpose: 2 was ordered and 3 is supplied. A line therefore reveals its
 * source, and the supplied one costs 3 × 2 = ₱6.00.
 */
const targetProduct = { quantity: 3, brandname: 'Other', newdosage: '5mg', unitPrice: 2 };
const orderedItem = { quantity: 2, brandname: 'Ordered', targetProduct };
const unavailableLine = { quantity: 2, name: 'Ordered', price: 'Unavailable', isCrossedOut: true };
const suppliedLine = { quantity: 3, name: 'Other 5mg', price: '₱6.00', isCrossedOut: false };

/**
 * The explicit undefined overrides the brand name of `orderedItem`, so the line has to use the
 * typed name and remarks.
 */
const typedFields = { name: 'Gauze', remarks: '2 rolls', brandname: undefined };

it.each([
  [{ matchType: 'matched' }, [suppliedLine]],
  [{ matchType: 'added_replaced' }, [unavailableLine, suppliedLine]],
  [{ matchType: 'unavailable' }, [unavailableLine]],
  [{ matchType: 'unavailable', isAdded: true }, [{ ...unavailableLine, quantity: 3, name: 'Other 5mg' }]],
  [{}, [{ name: 'Ordered', price: 'TBD' }]],
  [{ unitPrice: 5, quantity: undefined }, [{ name: 'Ordered', price: 'TBD' }]],
  [typedFields, [{ quantity: undefined, name: 'Gauze - 2 rolls', price: 'TBD' }]],
  [{ ...typedFields, matchType: 'matched' }, [suppliedLine]],
  [{ ...typedFields, matchType: 'unavailable' }, [{ name: 'Gauze - 2 rolls', isCrossedOut: true }]],
])('creates the summary lines for an item with %j', (fields, expectedLines) => {
  expect(createItemLines({ ...orderedItem, ...fields })).toMatchObject(expectedLines);
});

// By default, 10 × 10 gives a subtotal of 100, and 100 + 50 - 25 makes 125. A given subtotal of 80
// leads to 105, but a given amount of 99 wins over that sum. Unavailable items add nothing, so 0 +
// 50 - 25 leaves 25. In the last row the item has no price, so the total is 0 although the amount
// of 50 equals the delivery fee.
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
    { amount: 0, subtotal: 0, deliveryfee: 0, vatdiscount: 0, orderData: [{ ...orderedItem, matchType: 'replaced' }] },
    { isBilled: false, subtotal: 6, total: 6 },
  ],
  [
    { amount: 50, vatdiscount: 0, subtotal: 0, orderData: [{ name: 'Paracetamol', remarks: '10 tablets' }] },
    { serviceFees: 50, total: 0 },
  ],
])('estimates the missing amounts of an order with %j', (fields, expectedAmounts) => {
  const order = { orderData: [{ quantity: 10, unitPrice: 10 }], deliveryfee: 50, vatdiscount: 25, ...fields };
  expect(calculateAmounts(order, [])).toMatchObject(expectedAmounts);
});

// The number of files decides their types. Of three files the last is the prescription, and of
// four the first. Five files are a prescription, two IDs and two booklet pages.
it.each([
  ['abc', { prescriptions: ['c'], attachments: ['a', 'b'], ids: [] }],
  ['abcd', { prescriptions: ['a'], attachments: ['b', 'c', 'd'], ids: [] }],
  ['abcde', { prescriptions: ['a'], attachments: [], ids: ['b', 'c'], booklets: ['d', 'e'] }],
])('separates the files %s of an older order by type', (fileNames, filesByType) => {
  // Spreading the string turns each letter into one file, so "abc" stands for three uploads.
  expect(separatePrescriptionsAndAttachments({ files: [...fileNames], ids: [] })).toMatchObject(filesByType);
});
