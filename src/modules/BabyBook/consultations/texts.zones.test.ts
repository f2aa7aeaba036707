/*
 * Checks the date line and the document previews with a moment that falls on March 4 in UTC but on
 * March 5 in the Philippines. A text made in UTC would therefore show the wrong day and fail.
 */
import { withTimezoneNote } from '@/core/dates/philippineTime';
import type { ConsultationFile } from '@/modules/healthRecords/schemas';

import { getDateStr, getPreviewText } from './texts';

/** March 5, 7:30 AM in the Philippines. */
const consultationTime = '2024-03-04T23:30:00Z';

// An empty time leaves only the day, and an unreadable date empties the text although the time is
// valid.
it.each([
  [consultationTime, consultationTime, withTimezoneNote('Tue, Mar 5, 2024 at 7:30\u00a0AM')],
  [consultationTime, '', 'Tue, Mar 5, 2024'],
  ['soon', consultationTime, ''],
])('formats the date %p with the time %p', (date, time, text) => expect(getDateStr(date, time)).toBe(text));

/**
 * January 5, 2023 to March 5, 2024 makes one year and two months.
 */
const certificateStart = 'This is to certify that Mia, 1 year & 2 months of age, consulted on Mar 5, 2024';

it.each<[string, ConsultationFile['extradata'], string | undefined]>([
  ['labtest', { itemcount: 1 }, '1 test requested'],
  ['labtest', { itemcount: 3 }, '3 tests requested'],
  ['labtest', {}, undefined],
  ['prescription', { breakdown: [{ name: 'Iron' }, { name: '', name_generic: 'Zinc' }] }, 'Iron, Zinc'],
  [
    'medicalclearance',
    { date: consultationTime, clearance: 'and is fit.' },
    `${certificateStart} and is fit. Remarks: `,
  ],
  ['labpage', { text: 'Normal' }, undefined],
])('creates the preview of a %s with the data %j', (pagetype, extradata, preview) => {
  const file = { uploadid: 'a.pdf', pagetype, received: consultationTime, extradata };
  expect(getPreviewText(file, { name: 'Mia', birthdate: '2023-01-05' })).toBe(preview);
});
