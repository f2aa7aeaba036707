import { control } from '@test/control';
import { signIn } from '@test/signIn';

import { appConfig } from '@/core/config';
import { getTokenObject } from '@/core/requests/account';
import { ActionCreators } from '@/core/store/ActionCreators';
import { store } from '@/core/store/store';

import { getDoctorDetails, verifyAndGetTokenDetails, verifyAndGetTokenDetailsBatched } from './service';

const known = () => store.getState().DoctorPatientsList;
const credentials = async () => (await control.calls('/api/details')).map(({ authorization }) => authorization);

beforeEach(async () => {
  store.dispatch(ActionCreators.System.SystemReset());
  await control.delete('/calls');
});

it('fetches both sides of a record with the record’s own credential', async () => {
  const { records } = await signIn();
  const { token, accesstoken, patient } = records.own;
  await verifyAndGetTokenDetails(getTokenObject(token));
  expect(await credentials()).toEqual([`Token ${accesstoken}`]);

  const { patient: key = '', doctor = '' } = known().data[token] ?? {};
  expect(known().patients[key]).toMatchObject({ firstname: patient.firstname, profile_url: null });
  expect(known().doctors[doctor]?.displayname).toMatch(/^Dr\. \w/);
});

it.each([
  ['merged', (token: string) => control.post(`/records/${token}`, { merged: true }), true],
  ['refused', () => control.fault({ path: '/api/details', status: 500 }), false],
])('stores nothing of a record that is %s', async (_, prepare, isMerged) => {
  const { token } = (await signIn()).records.own;
  await prepare(token);
  await expect(verifyAndGetTokenDetails(getTokenObject(token))).rejects.toBeDefined();
  expect(known().data).toEqual({});
  expect(token in known().merged).toBe(isMerged);
});

it('fetches only the newest records, the last first, in one change of the store', async () => {
  await signIn({ more: 22 });
  const { validTokenObjects } = store.getState().Account.details;
  const newest = validTokenObjects.slice(-22).reverse();
  const limit = appConfig.tokenLimit;
  appConfig.tokenLimit = 22;
  // So that all of the first twenty are there before another one may follow, and the very first answers late.
  await control.fault({ path: '/api/details', delay: 600 });
  await control.fault({ path: '/api/details', delay: 300, times: 19 });
  const changes: number[] = [];
  const stop = store.subscribe(() => changes.push(Object.keys(known().data).length));
  await verifyAndGetTokenDetailsBatched(validTokenObjects);
  stop();
  appConfig.tokenLimit = limit;

  const last = newest.slice(20).map(({ accesstoken }) => `Token ${accesstoken}`);
  expect((await credentials()).slice(20).sort()).toEqual(last.sort());
  expect(Object.keys(known().data)).toEqual(newest.map(({ token }) => token));
  expect(changes).toEqual([22]);
});

it('asks again only for what is half an hour old', async () => {
  const { records } = await signIn();
  const ago = (seconds: number) => new Date(Date.now() - seconds * 1000).toISOString();
  const entry = { patient: '', doctor: '' };
  await verifyAndGetTokenDetailsBatched([records.own, records.daughters], {
    [records.own.token]: { ...entry, lastUpdated: ago(1790) },
    [records.daughters.token]: { ...entry, lastUpdated: ago(1800) },
  });
  expect(await credentials()).toEqual([`Token ${records.daughters.accesstoken}`]);
});

it('asks anew about a record that was merged, and tells only of another refusal', async () => {
  const { own, daughters } = (await signIn()).records;
  await verifyAndGetTokenDetailsBatched([own]);
  await control.post(`/records/${own.token}`, { merged: true });
  expect(await verifyAndGetTokenDetailsBatched([own])).toBeUndefined();
  await control.post(`/records/${own.token}`, { merged: false });
  await verifyAndGetTokenDetailsBatched([own], known().data);
  expect(known().merged).toEqual({});

  await control.fault({ path: '/api/details', status: 200, body: { result: 0 } });
  expect(await verifyAndGetTokenDetailsBatched([daughters])).toMatchObject({ result: 0 });
});

it('keeps nothing of an account that has left meanwhile', async () => {
  const { own } = (await signIn()).records;
  await control.fault({ path: '/api/details', delay: 100 });
  const batch = verifyAndGetTokenDetailsBatched([own]);
  await signIn();
  await batch;
  expect(known().data).toEqual({});
});

it('takes a doctor who has no id because the account has no record there', async () => {
  await control.fault({
    path: '/api/doctor/new',
    status: 200,
    body: { doctor: { profiletag: 'new', name: 'Ana Cruz' } },
  });
  await getDoctorDetails('new');
  expect(store.getState().Booking.doctorData.new).toMatchObject({ displayname: 'Dr. Ana Cruz' });
});

it.each([
  ['cmanalo', ['cmanalo']],
  ['nobody', []],
  ['..', []],
  ['', []],
])('looks the doctor "%s" up', async (tag, stored) => {
  const outcome = await Promise.allSettled([getDoctorDetails(tag)]);
  expect(outcome).toMatchObject([{ status: stored.length ? 'fulfilled' : 'rejected' }]);
  expect(Object.keys(store.getState().Booking.doctorData)).toEqual(stored);
});
