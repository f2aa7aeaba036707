import { settings } from '@/core/config';

import { bold, createRichText, link, numberArg, stringArg } from './rich';
import type { TextArgs } from './TextArgs';

export const pageURLs = {
  terms: `${settings.productionURL}terms-of-use/`,
  privacy: `${settings.productionURL}privacy-policy/`,
  weighNow: `${settings.filesURL}programs/weigh-now-saxenda-tc.html`,
};

/**
 * The last sentence of texts about a letter of authorization (LOA). `insuranceNameIndex` is the index of the
 * insurance's name in `TextArgs.strings`.
 */
export const createHotlineText = (insuranceNameIndex: number) => [
  '\n\nPlease call the ',
  stringArg(insuranceNameIndex),
  ' hotline for more information.',
];

/** Needs these `TextArgs`: `{ numbers: [amount], strings: [linkText], functions: { $1: handleLinkPress } }`. */
export function createPaymentText(xClass: 'Body1' | 'Paragraph1') {
  const amountPlaceholder = numberArg(0);
  const linkTextPlaceholder = stringArg(0);
  const pressHandlerName = '$1';
  return createRichText(
    xClass,
    'Please pay ',
    bold('₱', amountPlaceholder),
    ' through any of the ff. then submit proof of payment.\n\n',
    link(pressHandlerName, linkTextPlaceholder),
  );
}

export function formatClinicCount({ numbers, isProvider }: TextArgs) {
  const count = Number(numbers?.[0] ?? 0);
  const clinicNoun = count > 1 ? 'clinics' : 'clinic';
  return isProvider ? `${count} ${clinicNoun} available` : `Choose from ${count} available ${clinicNoun}`;
}

/** Needs these `TextArgs`: `{ strings: [insuranceName, amount] }`. */
export const hospitalLOAText = createRichText(
  'Body1',
  'Please submit your LOA to pay for your booked lab test appointment at St. Luke’s Medical Center.\n\n',
  bold('HMO / Insurance:'),
  ' ',
  stringArg(0),
  '\n',
  bold('Total Amount:'),
  ' ₱',
  stringArg(1),
  '\n\nTo secure your LOA, you may reach out to your HMO or Insurance provider.\n',
);

/** Needs these `TextArgs`: `{ strings: [amount, date], functions: { $1: handleLinkPress } }`. */
export const hospitalPaymentText = createRichText(
  'Body1',
  "Thank you for choosing St. Luke's Medical Center! For your onsite payment, the total amount to be paid is ₱",
  stringArg(0),
  '.\n\nDate of Appointment: ',
  stringArg(1),
  '\n\nSome reminders for your visit:\n\n1. Come 15 minutes before your appointment.\n2. Bring your lab request and one valid ID.\n3. Pay at the cashier before your test.\n4. See your results in ',
  link('$1', 'your patient portal'),
  '\n\nIf you need to reschedule, please tell us at least one day before your appointment.',
);

/** Needs these `TextArgs`: `{ strings: [branch, date, time] }`. */
export const hospitalVisitText = createRichText(
  'Body1',
  'You have a scheduled lab test at St. Luke’s Medical Center.\n\n',
  bold('Branch:'),
  ' ',
  stringArg(0),
  '\n',
  bold('Schedule:'),
  ' ',
  stringArg(1),
  ' at ',
  stringArg(2),
  '\n\nKindly bring at least ',
  bold('one valid ID'),
  ' for proof of identification.',
);
