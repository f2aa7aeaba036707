import { settings } from '@/core/config';

import { bold, link, num, rich, str } from './rich';
import type { TextArgs } from './TextArgs';

/** The web pages that texts lead to. */
export const pages = {
  terms: `${settings.productionURL}terms-of-use/`,
  privacy: `${settings.productionURL}privacy-policy/`,
  weighNow: `${settings.filesURL}programs/weigh-now-saxenda-tc.html`,
};

/** The closing words of the messages about a letter of authorization; the health card's name is the caller's text. */
export const callHotline = (card: number) => ['\n\nPlease call the ', str(card), ' hotline for more information.'];

export const payByLink = (xClass: 'Body1' | 'Paragraph1') =>
  rich(
    xClass,
    'Please pay ',
    bold('₱', num(0)),
    ' through any of the ff. then submit proof of payment.\n\n',
    link('$1', str(0)),
  );

export function clinicCount({ numbers, isProvider }: TextArgs) {
  const count = Number(numbers?.[0] ?? 0);
  const clinics = count > 1 ? 'clinics' : 'clinic';
  return isProvider ? `${count} ${clinics} available` : `Choose from ${count} available ${clinics}`;
}

export const submitHospitalLOA = rich(
  'Body1',
  'Please submit your LOA to pay for your booked lab test appointment at St. Luke’s Medical Center.\n\n',
  bold('HMO / Insurance:'),
  ' ',
  str(0),
  '\n',
  bold('Total Amount:'),
  ' ₱',
  str(1),
  '\n\nTo secure your LOA, you may reach out to your HMO or Insurance provider.\n',
);

export const payAtHospital = rich(
  'Body1',
  "Thank you for choosing St. Luke's Medical Center! For your onsite payment, the total amount to be paid is ₱",
  str(0),
  '.\n\nDate of Appointment: ',
  str(1),
  '\n\nSome reminders for your visit:\n\n1. Come 15 minutes before your appointment.\n2. Bring your lab request and one valid ID.\n3. Pay at the cashier before your test.\n4. See your results in ',
  link('$1', 'your patient portal'),
  '\n\nIf you need to reschedule, please tell us at least one day before your appointment.',
);

export const hospitalVisit = rich(
  'Body1',
  'You have a scheduled lab test at St. Luke’s Medical Center.\n\n',
  bold('Branch:'),
  ' ',
  str(0),
  '\n',
  bold('Schedule:'),
  ' ',
  str(1),
  ' at ',
  str(2),
  '\n\nKindly bring at least ',
  bold('one valid ID'),
  ' for proof of identification.',
);
