import { toInstant } from '@/core/dates/instants';
import { withTimezoneNote } from '@/core/dates/philippineTime';
import { getNextOpenDay, getNextWalkInDay } from '@/modules/labs/orderFields';

import { generateShareText } from './express/texts';
import { createLabRequestPayload } from './request/labRequest';

it.each([
  ['2024-06-11T15:59Z', getNextWalkInDay, '2024-06-12'],
  ['2024-06-11T16:00Z', getNextWalkInDay, '2024-06-13'],
  ['2024-06-14T17:00Z', getNextWalkInDay, '2024-06-17'],
  ['2024-06-15T10:00Z', getNextWalkInDay, '2024-06-17'],
  ['2024-06-15T17:00Z', getNextWalkInDay, '2024-06-18'],
  ['2024-06-16T23:00Z', getNextOpenDay, '2024-06-17'],
])('for a lab request sent at %s, %p returns %s', (currentTime, getDay, expectedDay) => {
  expect(getDay(toInstant(currentTime)).format('YYYY-MM-DD')).toBe(expectedDay);
});

it('sets the appointment of a lab request to 10 AM in the Philippines', () => {
  expect(createLabRequestPayload({ appointmentDateString: '2024-06-10' }).timeOfAppointment).toBe(1717984800000);
});

it('shares an express booking with its Philippine time', () => {
  const selectedBranch = { branchName: 'Makati', address: '1 Ayala Avenue' };
  const order = { timeOfAppointment: Date.parse('2025-03-05T15:00Z'), selectedBranch };
  expect(generateShareText(order, 'VV1')).toContain(
    `confirmed.\n\nDate: ${withTimezoneNote('March 05, 2025 11PM-12AM')}\nBranch: Ve-Vuvuziziz Diagnostics - Makati\nAddress: 1 Ayala Avenue\nEndorsement Code: VV1\n\nPlease`,
  );
});
