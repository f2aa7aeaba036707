import { waitForRoute } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { press } from '@test/press';
import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';
import { screen } from '@testing-library/react';

import { toInstant } from '@/core/dates/instants';
import { withTimezoneNote } from '@/core/dates/philippineTime';
import { getServerTime } from '@/core/serverTime';
import { escapeRegExp } from '@/core/text';
import type { Appointment, GroupedAppointments } from '@/modules/appointments/types';

import { chooseConsultations } from './chooseConsultations';

it('shows dates and times in Philippine time, and opens today’s appointment', async () => {
  // In the Philippines, this is already the next day.
  await sandbox.post('/clock', { set: '2031-05-01T16:30:00.000Z' });
  const { records } = await signIn();
  await getServerTime();
  openRoute('Tabbed');

  await screen.findByText('Booking Invitation');
  await press(new RegExp(escapeRegExp(`Friday • May 2, 2031 • ${withTimezoneNote('9:30\u00a0pm')}`)));
  await waitForRoute('Flow__Appointments/ConsultationEventTypeNow', { token: records.own.token });
});

const noAppointments = {
  combined: [],
  action_required: [],
  now: [],
  future: [],
  pending: [],
  declined: [],
  ignored: [],
};
const now = toInstant('2031-05-10T12:00:00.000Z');

/** Creates one appointment for each letter, with the letter as its id. */
const createAppointments = (ids: string) => [...ids].map((requestid) => ({ requestid }));
const createDeclined = (requestid: string, responseDay: string) => ({
  requestid,
  responsedate: `2031-05-${responseDay}T08:00:00.000Z`,
});
const requestedOn = (day: string, patient: object = { token: 'T' }) => ({
  requestdate: `2031-05-${day}T08:00:00.000Z`,
  ...patient,
});
const newPatient = { usertag: 'acruz', firstname: 'Liza', lastname: 'Reyes' };

it.each<[Partial<GroupedAppointments>, string]>([
  [{ now: createAppointments('ABC'), future: createAppointments('DE') }, 'ABCD'],
  [
    { action_required: createAppointments('A'), future: createAppointments('B'), pending: createAppointments('C') },
    'AB',
  ],
  [{ pending: [{ requestid: 'A', date: '2031-05-08T16:00:00Z' }, ...createAppointments('B')] }, 'B'],
  [{ declined: [createDeclined('A', '08')] }, ''],
  [{ declined: [{ status: 'cancelled', requestdate: '2031-05-08T08:00:00Z', date: '2031-05-20T16:00:00Z' }] }, ''],
  [{ future: createAppointments('A'), declined: [createDeclined('B', '10'), createDeclined('C', '09')] }, 'AB'],
  [
    {
      future: [{ requestid: 'A', ...requestedOn('10') }],
      declined: [{ ...createDeclined('B', '10'), ...requestedOn('09') }],
    },
    'A',
  ],
  [
    {
      future: [{ requestid: 'A', ...requestedOn('08') }],
      declined: [{ ...createDeclined('B', '10'), ...requestedOn('09') }],
    },
    'AB',
  ],
  [
    {
      now: [{ requestid: 'A', ...requestedOn('10', { token: 'T', ...newPatient }) }],
      declined: [
        { ...createDeclined('B', '10'), ...requestedOn('09', newPatient) },
        { ...createDeclined('C', '09'), ...requestedOn('09', newPatient) },
      ],
    },
    'A',
  ],
])('chooses from %j the consultations "%s"', (appointments, expectedIds) => {
  const consultations = chooseConsultations({ appointments: { ...noAppointments, ...appointments }, currentTime: now });
  expect(consultations.map(({ requestid }) => requestid).join('')).toBe(expectedIds);
});

it('omits a declined request after a later appointment, even if the back end no longer lists that appointment', () => {
  const appointments = { ...noAppointments, declined: [{ ...createDeclined('B', '09'), ...requestedOn('08') }] };
  const countConsultations = (unlistedAppointments: Appointment[]) =>
    chooseConsultations({ appointments, unlistedAppointments, currentTime: now }).length;
  expect(countConsultations([])).toBe(1);
  expect(countConsultations([requestedOn('09')])).toBe(0);
});
