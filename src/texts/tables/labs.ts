/*
 * Wording for booking lab tests and home services, from the address fields to the reference code.
 * Rich texts are used where a part needs its own colour or weight, such as the crimson asterisk in
 * txt133.
 */
import { bold, createRichText, span } from '../rich';
import type { TextTable } from '../TextTable';

/**
 * txt103 and txt808 have the same wording under two keys, so a change to one leaves the other as
 * it was. The numbering in txt1415 is typed by hand and has to be redone when a test is added or
 * removed.
 */
export const labs = {
  txt103: 'House # / Building, Street, Barangay',
  txt133: createRichText('Body4', 'Fields marked with ', span('crimson', '*'), ' are required'),
  txt620: 'City / Municipality',
  txt795: 'Booking Details',
  txt808: 'House # / Building, Street, Barangay',
  txt1064: 'X-Rays',
  txt1066: 'Ultrasound',
  txt1368: 'Please note that home services can only accommodate selected blood works, COVID tests, & ECG tests.',
  txt1373: 'From our provided services',
  txt1377: 'Select from your files',
  txt1391: 'Preferred Date & Time',
  txt1414: 'Please note that Ve-Vuvuziziz’s Home Services\ncan only accommodate the following tests:',
  txt1415: '1. Selected Blood Tests\n2. Chest X-Ray (PA - Upright)\n3. Whole Abdominal Ultrasound (UTZ)',
  txt1416: 'Get your lab results via Tessaline!',
  txt1417: createRichText(
    'Body3',
    'After choosing your lab request, show your \n',
    bold('reference code'),
    ' to your chosen Ve-Vuvuziziz branch to ensure your results will be sent to your Tessaline app.',
  ),
  txt797:
    'Take note that our staff will not arrive at the exact start time but will always be within the selected time frame.',
} satisfies TextTable;
