import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';

import { appConfig } from '@/core/config';
import { getTokenObject } from '@/core/requests/account';
import { ActionCreators } from '@/core/store/ActionCreators';
import { store } from '@/core/store/store';

import { getDoctorDetails, verifyAndGetTokenDetails, verifyAndGetTokenDetailsBatched } from './service';

const getState = () => store.getState().DoctorPatientsList;
const getSentCredentials = async () => {
  const requests = await sandbox.getRequests('/api/details');
  return requests.map(({ authorization }) => authorization);
};

beforeEach(async () => {
  store.dispatch(ActionCreators.System.SystemReset());
  await sandbox.delete('/calls');
});

it('fetches the doctor and the patient of a record with the record’s own access token', async () => {
  const { records } = await signIn();
  const { token, accesstoken, patient } = records.own;
  await verifyAndGetTokenDetails(getTokenObject(token));
  expect(await getSentCredentials()).toEqual([`Token ${accesstoken}`]);

  const { patient: patientKey = '', doctor: doctorId = '' } = getState().data[token] ?? {};
  expect(getState().patients[patientKey]).toMatchObject({ firstname: patient.firstname, profile_url: null });
  expect(getState().doctors[doctorId]?.displayname).toMatch(/^Dr\. \w/);
});

it.each([
  ['the record is merged', (token: string) => sandbox.post(`/records/${token}`, { merged: true }), true],
  ['the request fails', () => sandbox.addFault({ path: '/api/details', status: 500 }), false],
])('stores no details if %s', async (_, prepareBackend, isMerged) => {
  const { token } = (await signIn()).records.own;
  await prepareBackend(token);
  await expect(verifyAndGetTokenDetails(getTokenObject(token))).rejects.toBeDefined();
  expect(getState().data).toEqual({});
  expect(token in getState().merged).toBe(isMerged);
});

it('fetches only the newest records, starting with the last one, and stores them all at once', async () => {
  const newestCount = 22;
  await signIn({ more: newestCount });
  const { validTokenObjects } = store.getState().Account.details;
  const newestRecords = validTokenObjects.slice(-newestCount).reverse();
  const initialLimit = appConfig.tokenLimit;
  appConfig.tokenLimit = newestCount;
  // The slow responses delay the last two requests until the other 20 have arrived. The newest record's response is the
  // slowest, but the record must still be stored first.
  await sandbox.addFault({ path: '/api/details', delay: 600 });
  await sandbox.addFault({ path: '/api/details', delay: 300, times: 19 });
  const storedCounts: number[] = [];
  const unsubscribe = store.subscribe(() => storedCounts.push(Object.keys(getState().data).length));
  await verifyAndGetTokenDetailsBatched(validTokenObjects);
  unsubscribe();
  appConfig.tokenLimit = initialLimit;

  const lastCredentials = newestRecords.slice(20).map(({ accesstoken }) => `Token ${accesstoken}`);
  expect((await getSentCredentials()).slice(20).sort()).toEqual(lastCredentials.sort());
  expect(Object.keys(getState().data)).toEqual(newestRecords.map(({ token }) => token));
  expect(storedCounts).toEqual([newestCount]);
});

it('fetches only details that are at least half an hour old', async () => {
  const { records } = await signIn();
  const createStoredRecord = (ageInSeconds: number) => {
    const lastUpdated = new Date(Date.now() - ageInSeconds * 1000).toISOString();
    return { patient: '', doctor: '', lastUpdated };
  };
  await verifyAndGetTokenDetailsBatched([records.own, records.daughters], {
    [records.own.token]: createStoredRecord(1790),
    [records.daughters.token]: createStoredRecord(1800),
  });
  expect(await getSentCredentials()).toEqual([`Token ${records.daughters.accesstoken}`]);
});

it('checks a merged record again, and returns only the rejection of other records', async () => {
  const { own, daughters } = (await signIn()).records;
  await verifyAndGetTokenDetailsBatched([own]);
  await sandbox.post(`/records/${own.token}`, { merged: true });
  expect(await verifyAndGetTokenDetailsBatched([own])).toBeUndefined();
  await sandbox.post(`/records/${own.token}`, { merged: false });
  await verifyAndGetTokenDetailsBatched([own], getState().data);
  expect(getState().merged).toEqual({});

  await sandbox.addFault({ path: '/api/details', status: 200, body: { result: 0 } });
  expect(await verifyAndGetTokenDetailsBatched([daughters])).toMatchObject({ result: 0 });
});

it('stores nothing if another account signs in during the request', async () => {
  const { own } = (await signIn()).records;
  await sandbox.addFault({ path: '/api/details', delay: 100 });
  const request = verifyAndGetTokenDetailsBatched([own]);
  await signIn();
  await request;
  expect(getState().data).toEqual({});
});

it('accepts a doctor without an id, because the account has no record there', async () => {
  const body = { doctor: { profiletag: 'new', name: 'Ana Cruz' } };
  await sandbox.addFault({ path: '/api/doctor/new', status: 200, body });
  await getDoctorDetails('new');
  expect(store.getState().Booking.doctorData.new).toMatchObject({ displayname: 'Dr. Ana Cruz' });
});

it.each([
  ['cmanalo', 'fulfilled', ['cmanalo']],
  ['nobody', 'rejected', []],
  ['..', 'rejected', []],
  ['', 'rejected', []],
])('fetches the doctor "%s": %s', async (profileTag, expectedStatus, storedTags) => {
  const [outcome] = await Promise.allSettled([getDoctorDetails(profileTag)]);
  expect(outcome.status).toBe(expectedStatus);
  expect(Object.keys(store.getState().Booking.doctorData)).toEqual(storedTags);
});
