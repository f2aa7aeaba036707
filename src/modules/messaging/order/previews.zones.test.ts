import { withTimezoneNote } from '@/core/dates/philippineTime';

import type { ChatItem } from '../chatItem';
import { getAnnouncedOrderText, lastOrderMessageText } from './lastOrderMessageText';

const of = (type: string, payload: object): ChatItem => ({ type, msg: JSON.stringify(payload) });
const status = (orderstatus: number, more = {}) => of('orderstatus', { orderstatus, amount: 1234.5, ...more });
const [pharmacy, atHome, express] = ['didazedizu2', 'vxhomeservicelabs', 'vxhpexpress'];
const visit = '2024-03-05T03:00:00Z';

it.each<[string, ChatItem | undefined, string | RegExp]>([
  ['devudor', { type: 'msg', msg: 'Hello' }, /^$/],
  [express, undefined, /^Thanks for ordering!/],
  [express, { type: 'msg', msg: '' }, /^$/],
  [atHome, { type: 'staffdetails', msg: '{' }, /^Thank you for booking/],
  [pharmacy, { type: 'msg', msg: '{"a":1}' }, '{"a":1}'],
  [pharmacy, { uploadid: 'a.jpg', from: 0 }, 'You sent a file'],
  [pharmacy, { uploadid: 'a.jpg', from: '0' }, 'Pharmacist sent a file'],
  [pharmacy, status(-10), 'Your order has been Cancelled\n\nReason: Order Expired'],
  [pharmacy, status(55), /^Unable to show status/],
  [pharmacy, status(8, { paymenttype: 'cod', partnercode: 'ssd' }), 'pay ₱1,234.50 to our delivery partner, Southstar'],
  [pharmacy, status(8, { paymenttype: 'gcash' }), /submit proof of payment\.\n\n$/],
  [pharmacy, status(4, { paymenttype: 'credit' }), 'Unable to show payment details'],
  [pharmacy, status(4, { paymenttype: 'gcash', paymentstatus: 'paid' }), 'confirmed. Our pharmacist'],
  [pharmacy, status(2), 'payment has been confirmed'],
  [pharmacy, status(11, { paymentstatus: 'paid' }), /^Hi, I'm the pharmacist/],
  [pharmacy, status(5, { paymenttype: 'cod', paymentstatus: 'unpaid' }), 'prepare payment of ₱1,234.50.'],
  [atHome, of('paymentdetails', { schedule: '2024-03-04T22:00:00Z' }), 'on Tue, Mar 5, 2024, please pay ₱-- through'],
  [atHome, of('orderhomeservicereminder', { timeOfAppointment: visit }), 'tomorrow, Mar 5, 2024.'],
  [
    express,
    of('paymentdetails', { schedule: visit, amount: 90 }),
    `${withTimezoneNote('between 11AM and 12PM')}, please pay ₱90.00 by`,
  ],
  [express, status(4, { timeOfAppointment: visit, hpEndorsementId: 7 }), /12PM.* at Ve-.*express lane: ZR 7$/],
])('previews a chat with %s that ends in %j', (partnercode, _message, words) => {
  expect(lastOrderMessageText({ partnercode, _message })).toMatch(words);
});

const orderitems = [
  { productName: 'Alpha', quantity: 2, unitPrice: 100 },
  { brandname: 'Beta', genericname: 'beta', quantity: 1 },
];
const bill = { paymenttype: 'paymentlink', amount: 90, paymentlink: 'https://pay.example/7f3a?order=1' };

it.each([
  [of('paymentdetails', bill), /^Please pay ₱90.00 through the following link: $/],
  [of('ordersummary', { orderitems }), /your order for: Alpha #2, Beta \(beta\) #1$/],
])('tells a screen reader of %j what matters', (message, words) => {
  expect(getAnnouncedOrderText(pharmacy, message)).toMatch(words);
});
