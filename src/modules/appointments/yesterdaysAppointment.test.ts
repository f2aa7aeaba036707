import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';

import { getServerTime } from '@/core/serverTime';
import { store } from '@/core/store/store';
import { getPatientRecord } from '@/modules/accounts/patientRecord';

import { EventsList } from './eventsListSlice';
import { getTokenAppointments } from './lists';

it('ignores yesterday’s appointment if it has no request ID', async () => {
  const { own } = (await signIn()).records;
  const withoutRequestId = { pqeid: 'p1', date: '2020-01-01', requestdate: new Date().toISOString() };
  store.dispatch(EventsList.addToAll2(own.token, { now: withoutRequestId }));
  await sandbox.addFault({ path: '/api/appointments', status: 200, body: { future: [] } });
  await getTokenAppointments(own, ['future']);
  expect(store.getState().EventsList.now[own.token]).toBeUndefined();
});

it.each([
  ['shortly before midnight', '2031-05-01T23:50+08:00', ['Queued', 'Complete', undefined]],
  ['at noon', '2031-05-01T12:00+08:00', ['Queued', undefined, undefined]],
])('shows the appointment after midnight if it was requested %s', async (_, requestedAt, expected) => {
  await sandbox.post('/clock', { set: '2031-05-01T23:55:00+08:00' });
  const { token } = (await signIn()).records.own;
  const fetchAppointmentAt = async (time: string) => {
    await sandbox.post('/clock', { set: time });
    await getServerTime();
    await getTokenAppointments(getPatientRecord(token) ?? { token }, ['future']);
    return store.getState().EventsList.now[token];
  };
  const { requestid } = (await fetchAppointmentAt('2031-05-01T23:56:00+08:00')) ?? {};
  const updateAppointment = (fields: object) => sandbox.post(`/appointments/${requestid}`, fields);
  await updateAppointment({ asked: Date.parse(requestedAt) });
  const evening = await fetchAppointmentAt('2031-05-01T23:57:00+08:00');
  await updateAppointment({ status: 'Complete' });
  const night = await fetchAppointmentAt('2031-05-02T00:05:00+08:00');
  const later = await fetchAppointmentAt('2031-05-02T03:00:00+08:00');
  expect([evening, night, later].map((appointment) => appointment?.status)).toEqual(expected);
  // The Home screen needs the unlisted appointment to see that a later request was accepted.
  expect(store.getState().EventsList.unlisted[token]).toMatchObject([{ requestid }]);
});
