import { withTimezoneNote } from '@/core/dates/philippineTime';

import type { ChatItem } from '../chatItem';
import { getAnnouncedOrderText, lastOrderMessageText } from './lastOrderMessageText';

const createMessage = (type: string, content: object): ChatItem => ({ type, msg: JSON.stringify(content) });
const createStatusMessage = (orderstatus: number, otherFields = {}) =>
  createMessage('orderstatus', { orderstatus, amount: 1234.5, ...otherFields });
const pharmacy = 'didazedizu2';
const homeService = 'vxhomeservicelabs';
const express = 'vxhpexpress';
const appointmentTime = '2024-03-05T03:00:00Z';

it.each<[string, ChatItem | undefined, string | RegExp]>([
  ['devudor', { type: 'msg', msg: 'Hello' }, /^$/],
  [express, undefined, /^Thanks for ordering!/],
  [express, { type: 'msg', msg: '' }, /^$/],
  [homeService, { type: 'staffdetails', msg: '{' }, /^Thank you for booking/],
  [pharmacy, { type: 'msg', msg: '{"a":1}' }, '{"a":1}'],
  [pharmacy, { uploadid: 'a.jpg', from: 0 }, 'You sent a file'],
  [pharmacy, { uploadid: 'a.jpg', from: '0' }, 'Pharmacist sent a file'],
  [pharmacy, createStatusMessage(-10), 'Your order has been Cancelled\n\nReason: Order Expired'],
  [pharmacy, createStatusMessage(55), /^Unable to show status/],
  [
    pharmacy,
    createStatusMessage(8, { paymenttype: 'cod', partnercode: 'ssd' }),
    'pay ₱1,234.50 to our delivery partner, Southstar',
  ],
  [pharmacy, createStatusMessage(8, { paymenttype: 'gcash' }), /submit proof of payment\.\n\n$/],
  [pharmacy, createStatusMessage(4, { paymenttype: 'credit' }), 'Unable to show payment details'],
  [pharmacy, createStatusMessage(4, { paymenttype: 'gcash', paymentstatus: 'paid' }), 'confirmed. Our pharmacist'],
  [pharmacy, createStatusMessage(2), 'payment has been confirmed'],
  [pharmacy, createStatusMessage(11, { paymentstatus: 'paid' }), /^Hi, I'm the pharmacist/],
  [pharmacy, createStatusMessage(5, { paymenttype: 'cod', paymentstatus: 'unpaid' }), 'prepare payment of ₱1,234.50.'],
  [
    homeService,
    createMessage('paymentdetails', { schedule: '2024-03-04T22:00:00Z' }),
    'on Tue, Mar 5, 2024, please pay ₱-- through',
  ],
  [
    homeService,
    createMessage('orderhomeservicereminder', { timeOfAppointment: appointmentTime }),
    'tomorrow, Mar 5, 2024.',
  ],
  [
    express,
    createMessage('paymentdetails', { schedule: appointmentTime, amount: 90 }),
    `${withTimezoneNote('between 11AM and 12PM')}, please pay ₱90.00 by`,
  ],
  [
    express,
    createStatusMessage(4, { timeOfAppointment: appointmentTime, hpEndorsementId: 7 }),
    /12PM.* at Ve-.*express lane: ZR 7$/,
  ],
])('shows the chat with %s and the newest message %j in the inbox', (partnercode, _message, expectedText) => {
  expect(lastOrderMessageText({ partnercode, _message })).toMatch(expectedText);
});

const orderitems = [
  { productName: 'Alpha', quantity: 2, unitPrice: 100 },
  { brandname: 'Beta', genericname: 'beta', quantity: 1 },
];
const payment = { paymenttype: 'paymentlink', amount: 90, paymentlink: 'https://pay.example/7f3a?order=1' };

it.each([
  [createMessage('paymentdetails', payment), /^Please pay ₱90.00 through the following link: $/],
  [createMessage('ordersummary', { orderitems }), /your order for: Alpha #2, Beta \(beta\) #1$/],
])('announces the message %j to screen readers without a URL', (message, expectedText) => {
  expect(getAnnouncedOrderText(pharmacy, message)).toMatch(expectedText);
});
