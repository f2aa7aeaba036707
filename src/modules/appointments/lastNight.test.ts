import { control } from '@test/control';
import { signIn } from '@test/signIn';

import { getServerTime } from '@/core/serverTime';
import { store } from '@/core/store/store';
import { validRecordOf } from '@/modules/accounts/validRecord';

import { EventsList } from './eventsListSlice';
import { getTokenAppointments } from './lists';

it('reads the day’s list after a visit that can’t be asked for', async () => {
  const { own } = (await signIn()).records;
  const lastNights = { pqeid: 'p1', date: '2020-01-01', requestdate: new Date().toISOString() };
  store.dispatch(EventsList.addToAll2(own.token, { now: lastNights }));
  await control.fault({ path: '/api/appointments', status: 200, body: { future: [] } });
  await getTokenAppointments(own, ['future']);
  expect(store.getState().EventsList.now[own.token]).toBeUndefined();
});

it.each([
  ['shortly before', '2031-05-01T23:50+08:00', ['Queued', 'Complete', undefined]],
  ['long before', '2031-05-01T12:00+08:00', ['Queued', undefined, undefined]],
])('keeps today’s visit past midnight if it was asked for %s', async (_, asked, expected) => {
  await control.post('/clock', { set: '2031-05-01T23:55:00+08:00' });
  const { token } = (await signIn()).records.own;
  const visitAt = async (set: string) => {
    await control.post('/clock', { set });
    await getServerTime();
    await getTokenAppointments(validRecordOf(token) ?? { token }, ['future']);
    return store.getState().EventsList.now[token];
  };
  const { requestid } = (await visitAt('2031-05-01T23:56:00+08:00')) ?? {};
  const change = (fields: object) => control.post(`/appointments/${requestid}`, fields);
  await change({ asked: Date.parse(asked) });
  const evening = await visitAt('2031-05-01T23:57:00+08:00');
  await change({ status: 'Complete' });
  const night = await visitAt('2031-05-02T00:05:00+08:00');
  const later = await visitAt('2031-05-02T03:00:00+08:00');
  expect([evening, night, later].map((visit) => visit?.status)).toEqual(expected);
  // Home still has to know that a later request was accepted.
  expect(store.getState().EventsList.unlisted[token]).toMatchObject([{ requestid }]);
});
