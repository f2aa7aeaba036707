import { withTimezoneNote } from '@/core/dates/philippineTime';
import type { VisitFile } from '@/modules/healthRecords/schemas';

import { getDateStr, getPreviewText } from './texts';

const morning = '2024-03-04T23:30:00Z';

it.each([
  [morning, morning, withTimezoneNote('Tue, Mar 5, 2024 at 7:30\u00a0AM')],
  [morning, '', 'Tue, Mar 5, 2024'],
  ['soon', morning, ''],
])('writes the visit of %p at %p', (date, time, line) => expect(getDateStr(date, time)).toBe(line));

const certified = 'This is to certify that Mia, 1 year & 2 months of age, consulted on Mar 5, 2024';

it.each<[string, VisitFile['extradata'], string | undefined]>([
  ['labtest', { itemcount: 1 }, '1 test requested'],
  ['labtest', { itemcount: 3 }, '3 tests requested'],
  ['labtest', {}, undefined],
  ['prescription', { breakdown: [{ name: 'Iron' }, { name: '', name_generic: 'Zinc' }] }, 'Iron, Zinc'],
  ['medicalclearance', { date: morning, clearance: 'and is fit.' }, `${certified} and is fit. Remarks: `],
  ['labpage', { text: 'Normal' }, undefined],
])('previews a %s with %j', (pagetype, extradata, preview) => {
  const file = { uploadid: 'a.pdf', pagetype, received: morning, extradata };
  expect(getPreviewText(file, { name: 'Mia', birthdate: '2023-01-05' })).toBe(preview);
});
