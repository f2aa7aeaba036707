/*
 * Wording for the chat messages and headers about medicine orders, payments and lab bookings. Most
 * sentences are built by `createRichText` from fixed pieces, bold pieces and placeholders, and the
 * placeholders read their values from the `strings` and numbers that the caller passes.
 * `createTimeRange` is a placeholder made here, for a part of the sentence that may drop out
 * entirely. Callers depend on the position of each argument, so reordering placeholders' indexes
 * changes what they must pass.
 */
import { settings } from '@/core/config';

import { bold, createRichText, numberArg, stringArg } from '../rich';
import { createPaymentText } from '../sharedTexts';
import type { TextArgs } from '../TextArgs';
import type { TextTable } from '../TextTable';

/** Inserts a time range, such as " between 8 and 9 AM". Inserts nothing if the string is missing. */
const createTimeRange =
  (index: number) =>
  ({ strings }: TextArgs) => {
    // A missing list, a missing entry and an empty string all end in ''. The space before
    // "between" belongs to the inserted part, so that nothing is left over without a range: with
    // strings "May 5" and "8 and 9 AM", txt819 reads "on May 5 between 8 and 9 AM, please pay",
    // and with "May 5" alone "on May 5, please pay".
    const timeRange = strings?.[index];
    return timeRange ? ` between ${timeRange}` : '';
  };

/**
 * Strings and numbers are counted separately: in txt843 the contact number is `numberArg(0)`
 * although two strings precede it, and the city after it is `stringArg(2)`. The time range is
 * string 1 in txt819 and txt822, but string 2 in txt824, where the patient's name comes first.
 * Properties written after a spread win over those of the rich text, as `numberOfLines` in txt076
 * and `plainText` in txt173 do. The pharmacy number in txt198 is read once, when the module loads.
 */
export const messaging = {
  txt076: { ...createRichText(['Title3', 'gray400'], stringArg(0), "'s Secretary"), numberOfLines: 2 },
  txt115: 'Send Proof of Payment',
  txt173: {
    ...createRichText('Paragraph1', 'Your payment has been confirmed.\nOur pharmacist will now process your order.'),
    plainText: 'Your payment has been confirmed. Our pharmacist will now process your order.',
  },
  txt190: createRichText(['Title3', 'gray400'], 'Order No. ', stringArg(0)),
  txt191: 'View Order Details',
  txt193: createRichText(
    'Paragraph1',
    'Your COD (Cash on Delivery) order has been confimed. Please pay ',
    bold('₱', numberArg(0)),
    ' to our delivery partner, ',
    bold('Southstar Drug'),
    ', upon arrival.',
  ),
  txt197: 'Send Proof of Payment',
  txt198: createRichText(
    'Paragraph1',
    'Thanks for ordering! Please expect a message from ',
    bold(settings.pharmacyNumber),
    ' for order confirmation.\n\nAlso, feel free to message our Pharmacists here for concerns.',
  ),
  txt199: createPaymentText('Paragraph1'),
  txt225: createRichText(
    'Paragraph1',
    'Your order has been ',
    bold('Shipped'),
    '. Please expect it to arrive soon.\n\nAll delivery fees have been paid. ',
    bold('No need to pay the rider.'),
  ),
  txt226: createRichText('Paragraph1', 'Your order has been ', bold('Delivered'), '. Thank you very much!'),
  txt234: createRichText(
    'Paragraph1',
    'Your COD (Cash on Delivery) order has been confimed. Please pay ',
    bold('₱', numberArg(0)),
    ' to the rider upon arrival.',
  ),
  txt235: createRichText(
    'Paragraph1',
    'Your order has been ',
    bold('Shipped'),
    '. Please prepare payment of ',
    bold('₱', numberArg(0)),
    '.',
  ),
  txt236: 'Use your HP coupon NOW to get 5% OFF Blood & Imaging Tests!',
  txt238: 'Sample is RESERVED for you at Tessaline Pharmacy. Hurry and claim it!',
  txt243: createRichText('Paragraph1', 'Your order has been ', bold('Cancelled'), '\n\nReason: ', stringArg(0)),
  txt246: 'Delivery for your order has failed. Please message our Pharmacist here for more details.',
  txt248: createRichText(
    'Paragraph1',
    'Please pay ₱',
    numberArg(0),
    ' to our delivery partner, ',
    bold('Southstar Drug'),
    ', to confirm your order.',
  ),
  txt257: '5% OFF Blood & Imaging Tests',
  txt360: createPaymentText('Paragraph1'),
  txt815:
    'Thank you for booking. Expect a response here soon.\n\nFeel free to message us here for any concerns or questions.',
  txt819: createRichText(
    'Paragraph1',
    'To confirm your home service booking on ',
    stringArg(0),
    createTimeRange(1),
    ', please pay ',
    bold('₱', numberArg(0)),
    ' through any of the ff. then submit proof of payment.',
  ),
  txt822: createRichText(
    'Paragraph1',
    "We've confirmed your payment of ",
    bold('₱', numberArg(0)),
    ' and your home service booking for ',
    bold(stringArg(0), createTimeRange(1)),
    '.',
  ),
  txt824: createRichText(
    'Paragraph1',
    'Hi, ',
    stringArg(0),
    '! This is a reminder for your home service booking tomorrow, ',
    stringArg(1),
    createTimeRange(2),
    '.\n\nKindly present ',
    bold('valid IDs of all patients and Senior Citizen/PWD ID (if applicable)'),
    ' to our staff on the day of your appointment.',
  ),
  txt839: createRichText(['Title3', 'gray400'], 'Lab Booking #', stringArg(0)),
  txt841: 'The assigned staff facilitating the home service is below:',
  txt843: createRichText(
    'Paragraph1',
    'Booking details have been updated.\n\n',
    bold('Schedule:'),
    ' ',
    stringArg(0),
    '\n',
    bold('Contact Person:'),
    ' ',
    stringArg(1),
    '\n',
    bold('Contact Number:'),
    ' ',
    numberArg(0),
    '\n',
    bold('City:'),
    ' ',
    stringArg(2),
    '\n',
    bold('Address:'),
    ' ',
    stringArg(3),
    '\n',
    bold('Assigned Medtech:'),
    ' ',
    stringArg(4),
  ),
  txt844: createRichText(
    'Paragraph1',
    'Patient details have been updated.\n\n',
    bold(stringArg(0)),
    '\n\n',
    bold(stringArg(1)),
  ),
  txt970: 'View Details',
  txt1447: 'Sign Up & Avail of Free First Sensor',
  txt1464: 'Join the MyFreeStyle Program',
  txt1465: 'By Dudeze',
  txt1468:
    'Manage your glucose with a painless scan! Know more about the FreeStyle Libre system and how it can benefit you',
} satisfies TextTable;
