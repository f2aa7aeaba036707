import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';
import { waitFor } from '@testing-library/react';

import { System } from '@/core/slices/system';
import { store } from '@/core/store/store';
import { verifyAndGetTokenDetailsBatched } from '@/modules/queueTokens/service';
import { sendEvent } from '@/platform/reports/analytics';

import { getBlockedDatesByDoctorTag } from './blockedDates';
import {
  bookAppointmentByAccount,
  bookAppointmentByToken,
  cancelAppointmentRequest,
  checkBooking,
  checkBookingFeesByAccount,
  checkBookingFeesByToken,
  getListOfClinics,
} from './booking';
import { getAppointmentInfo, submitLOAData, verifyLOA } from './bookingRequestInfo';
import { EventsList } from './eventsListSlice';
import {
  getAllInvites,
  getSpecificInvite,
  getSpecificInvitePublic,
  postIgnoreSpecificInvite,
  reconsiderIgnoredInvite,
} from './invites';
import { getAppointmentRequests, getTokenAppointments } from './lists';

jest.mock('@/platform/reports/analytics', () => ({ sendEvent: jest.fn() }));

const currentTime = '2031-05-01T04:00:00.000Z';
/** The start of Monday in the Philippines. */
const monday = '2031-05-04T16:00:00.000Z';

const bookingBody = { clinicid: 'clinic21', virtualconsult: false, paymentmode: 'direct', chiefcomplaint: 'Headache' };
const mondayBooking = { ...bookingBody, date: monday };
const getLoggedEvents = () => jest.mocked(sendEvent).mock.calls;

beforeEach(async () => {
  jest.spyOn(Date, 'now').mockReturnValue(Date.parse(currentTime));
  await sandbox.post('/clock', { set: currentTime });
  await sandbox.delete('/calls');
  await sandbox.delete('/faults');
  await sandbox.restoreOptionalFields();
  jest.mocked(sendEvent).mockClear();
  store.dispatch(System.SystemReset());
});
afterEach(() => jest.restoreAllMocks());

it('books for an existing patient, logs the booking, cancels it, and updates the lists immediately', async () => {
  const { own } = (await signIn()).records;
  const expectInList = (listName: 'pending' | 'denied', requestid: string) =>
    waitFor(() =>
      expect(store.getState().EventsList[listName][own.token]).toContainEqual(expect.objectContaining({ requestid })),
    );
  expect(await checkBooking({ usertag: own.usertag })).toBe(1);
  expect(await checkBookingFeesByToken(mondayBooking, own)).toMatchObject({ result: 0 });
  const { result, requestid = '' } = await bookAppointmentByToken(mondayBooking, own);
  expect(result).toBe(1);
  expect(getLoggedEvents()).toEqual([
    [
      'book_appointment',
      expect.objectContaining({ token: own.token, selectedClinic: 'clinic21', consultType: 'in-person' }),
    ],
  ]);

  const fetchInfo = () => getAppointmentInfo('pending', requestid, own);
  expect(await fetchInfo()).toMatchObject({ requestid, status: 'Pending' });
  await expectInList('pending', requestid);
  expect(await cancelAppointmentRequest('now', requestid, 'I am well', own)).toBe(-9);
  await sandbox.addFault({ path: '/api/appointments/cancel', status: 200, body: { message: 'Later' } });
  expect(await cancelAppointmentRequest('pending', requestid, 'I am well', own)).toBe(-9);
  await sandbox.addFault({ path: '/api/appointments/cancel', status: 'lost' });
  expect(await cancelAppointmentRequest('pending', requestid, 'I am well', own)).toBe(1);
  expect(await fetchInfo()).toMatchObject({ status: 'cancelled', reason: 'I am well' });
  await expectInList('denied', requestid);
});

it('keeps the stored appointments if the back end returns an error', async () => {
  const { own } = (await signIn()).records;
  const { now: todaysAppointment } = await getTokenAppointments(own);
  await sandbox.addFault({ path: '/api/appointments', status: 200, body: { result: -9 } });
  await expect(getTokenAppointments(own, ['future'])).rejects.toBeDefined();
  expect(todaysAppointment).toBeDefined();
  expect(store.getState().EventsList.now[own.token]).toEqual(todaysAppointment);
});

it('removes the appointments of an archived patient record, and books with the same doctor again', async () => {
  const { own } = (await signIn()).records;
  const initialLists = await getTokenAppointments(own);
  await verifyAndGetTokenDetailsBatched([own]);
  await sandbox.post(`/records/${own.token}`, { merged: true });
  for (const path of ['', '/requests', '/denied'])
    await sandbox.addFault({ path: `/api/appointments${path}`, status: 200, body: { result: -9 }, times: 9 });
  const lists = await getTokenAppointments(own);
  expect([initialLists.now, lists.now, lists.future, lists.pending, lists.denied]).toEqual([
    expect.anything(),
    undefined,
    [],
    [],
    [],
  ]);

  await sandbox.addFault({ path: '/api/patient/register', status: 'lost' });
  const newPatientBody = { ...bookingBody, ...own.patient, usertag: own.usertag, appointmentdate: '05/05/2031' };
  expect(await bookAppointmentByAccount(newPatientBody)).toMatchObject({ requestid: expect.any(String) });
});

it('shows an invitation to another account that has the link, with and without the doctor tag', async () => {
  await signIn();
  const [{ invitetoken = '', usertag = '' } = {}] = await getAllInvites();
  await signIn();

  for (const tag of [usertag, '']) expect(await getSpecificInvitePublic(tag, invitetoken)).toMatchObject({ usertag });
  await expect(getSpecificInvitePublic('another', invitetoken)).rejects.toBeDefined();
});

it('lists the clinics of a doctor, online or on site', async () => {
  const { own } = (await signIn()).records;
  await verifyAndGetTokenDetailsBatched([own]);
  const { doctor } = store.getState().DoctorPatientsList.data[own.token] ?? {};
  expect(getListOfClinics(doctor, true)).toMatchObject([{ virtual: true }]);
  expect(getListOfClinics(doctor)).toMatchObject([{ onsite: true }]);
  expect(getListOfClinics('unknown')).toEqual([]);
});

it('books for a new patient who has to pay first, updates the list after the payment, and cancels', async () => {
  const { patient } = (await signIn()).records.own;
  const newPatientBody = {
    ...bookingBody,
    ...patient,
    clinicid: 'clinic41',
    usertag: 'mtolenti',
    appointmentdate: '05/05/2031',
  };
  expect(await checkBookingFeesByAccount(newPatientBody)).toEqual({ result: 1, fee: 1200, servicecharge: 50 });
  const { result, requestid = '', redirect_url } = await bookAppointmentByAccount(newPatientBody);
  expect([result, redirect_url]).toEqual([5, expect.stringContaining('/checkout/')]);
  // A booking that still has to be paid isn't logged.
  expect(getLoggedEvents()).toEqual([]);
  expect(await getAppointmentRequests()).toMatchObject([
    { requesttoken: requestid, status: 'payment', subtotal: 1200 },
  ]);
  await sandbox.post(`/payments/bill-${requestid}/pay`);
  await sandbox.addFault({ path: '/api/appointments/newrequests', status: 500, times: 99 });
  await getAppointmentInfo('newRequests', requestid);
  expect(store.getState().EventsList.newRequests).toMatchObject([{ status: 'Pending' }]);
  await sandbox.delete('/faults');
  expect(await cancelAppointmentRequest('newRequests', requestid, 'Too dear')).toBe(1);

  await getAppointmentRequests();
  const path = `/api/appointments/verificationrequest/${requestid}`;
  const outdatedRequest = { requesttoken: requestid, status: 'Pending' };
  await sandbox.addFault({ path, status: 200, body: outdatedRequest });
  await getAppointmentInfo('newRequests', requestid);
  expect(store.getState().EventsList.newRequests).toMatchObject([{ status: 'cancelled' }]);
});

it('reads the date of a new patient’s request from `appointmentdate`', async () => {
  await sandbox.omitOptionalFields();
  const { patient } = (await signIn()).records.own;
  const newPatientBody = {
    ...bookingBody,
    ...patient,
    clinicid: 'clinic41',
    usertag: 'mtolenti',
    appointmentdate: '05/05/2031',
  };
  await bookAppointmentByAccount(newPatientBody);
  expect(await getAppointmentRequests()).toMatchObject([{ date: '2031-05-04T16:00:00.000Z' }]);
});

it.each([0, 1])('books once for a new patient after a lost response and %i failed checks', async (failedChecks) => {
  const { patient } = (await signIn()).records.own;
  const newPatientBody = {
    ...bookingBody,
    ...patient,
    clinicid: 'clinic41',
    usertag: 'mtolenti',
    appointmentdate: '05/05/2031',
  };
  await sandbox.addFault({ path: '/api/patient/register', status: 'lost' });
  if (failedChecks) {
    await sandbox.addFault({ path: '/api/appointments/newrequests', status: 400 });
    await expect(bookAppointmentByAccount(newPatientBody)).rejects.toBeDefined();
  }
  // The second time, the patient has opened the booking form from another screen.
  const bodyWithReferrer = { ...newPatientBody, referrer: 'VXAPPSEARCHBOT' };
  const { result, requestid } = await bookAppointmentByAccount(bodyWithReferrer);
  expect(result).toBe(5);
  expect(await getAppointmentRequests()).toContainEqual(expect.objectContaining({ requesttoken: requestid }));
  expect(await sandbox.getRequests('/api/patient/register')).toHaveLength(1);
});

it.each([
  ['new', 'full'],
  ['existing', 'full'],
  ['existing', 'minimal'],
])(
  'finds an accepted request after a lost response: %s patient record, %s responses',
  async (recordType, responses) => {
    if (responses === 'minimal') await sandbox.omitOptionalFields();
    const { own } = (await signIn()).records;
    // The account already has sample appointments, so the booking needs a later date.
    const bookingTime = '2031-05-01T04:05:00.000Z';
    jest.mocked(Date.now).mockReturnValue(Date.parse(bookingTime));
    await sandbox.post('/clock', { set: bookingTime });
    const newPatientBody = { ...bookingBody, ...own.patient, usertag: own.usertag, appointmentdate: '05/05/2031' };
    await sandbox.addFault({ path: '/api/patient/register', status: 'lost' });
    await sandbox.addFault({ path: '/api/appointments/newrequests', status: 400 });
    await expect(bookAppointmentByAccount(newPatientBody)).rejects.toBeDefined();
    const [{ requesttoken: requestid } = {}] = await getAppointmentRequests();
    // Without a token, the clinic creates a new patient record for the appointment.
    const targetRecord = recordType === 'existing' ? { token: own.token } : {};
    const { token } = await sandbox.post<{ token: string }>(`/appointments/${requestid}/accept`, targetRecord);
    expect(await bookAppointmentByAccount(newPatientBody)).toMatchObject({ result: 1, requestid, token });
  },
);

it('books once for an existing patient after a lost response without `requestdate`', async () => {
  await sandbox.omitOptionalFields();
  const { own } = (await signIn()).records;
  await sandbox.addFault({ path: '/api/appointments/book', status: 'lost' });
  const { result, requestid } = await bookAppointmentByToken(mondayBooking, own);
  expect(result).toBe(1);
  expect(await getAppointmentInfo('pending', `${requestid}`, own)).toMatchObject({ status: 'Pending' });
});

it('does not mistake a missed appointment of the same day for a lost booking', async () => {
  await sandbox.omitOptionalFields();
  const { own } = (await signIn()).records;
  const { requestid } = await bookAppointmentByToken(mondayBooking, own);
  await sandbox.post(`/appointments/${requestid}/accept`);
  await sandbox.post(`/appointments/${requestid}`, { status: 'Skip' });
  await sandbox.addFault({ path: '/api/appointments/book', status: 'drop' });
  await expect(bookAppointmentByToken(mondayBooking, own)).rejects.toBeDefined();
});

it('does not mistake a relative’s appointment of the same day for a lost booking', async () => {
  await sandbox.omitOptionalFields();
  const { patient, usertag } = (await signIn()).records.own;
  const newPatientBody = { ...bookingBody, ...patient, usertag, appointmentdate: '05/05/2031' };
  const relativesBooking = await bookAppointmentByAccount({ ...newPatientBody, firstname: 'Corazon' });
  await sandbox.post(`/appointments/${relativesBooking.requestid}/accept`);
  await sandbox.addFault({ path: '/api/patient/register', status: 'drop' });
  await sandbox.addFault({ path: '/api/appointments/newrequests', status: 'drop' });
  await expect(bookAppointmentByAccount(newPatientBody)).rejects.toBeDefined();
  const { requestid } = await bookAppointmentByAccount(newPatientBody);
  expect(requestid).not.toBe(relativesBooking.requestid);
  expect(requestid).toBeDefined();
});

it('books for a new patient after a failed attempt, although another doctor has accepted a request since', async () => {
  const { patient } = (await signIn()).records.own;
  const newPatientBody = {
    ...bookingBody,
    ...patient,
    clinicid: 'clinic41',
    usertag: 'mtolenti',
    appointmentdate: '05/05/2031',
  };
  await sandbox.addFault({ path: '/api/patient/register', status: 'drop' });
  await sandbox.addFault({ path: '/api/appointments/newrequests', status: 'drop' });
  await expect(bookAppointmentByAccount(newPatientBody)).rejects.toBeDefined();
  const otherBooking = await bookAppointmentByAccount({ ...newPatientBody, clinicid: 'clinic21', usertag: 'rvillare' });
  await sandbox.post(`/appointments/${otherBooking.requestid}/accept`);
  expect(await bookAppointmentByAccount(newPatientBody)).toMatchObject({ result: 5 });
});

it('submits the LOA for a request that is waiting for it', async () => {
  const { own } = (await signIn()).records;
  const healthCard = {
    paymentmode: 'HMO',
    hmo: 'MAAGAP',
    memberid: 'M1',
    loacode: 'requestloa',
    loafileid: 'none.png',
  };
  const { result, requestid = '' } = await bookAppointmentByToken({ ...mondayBooking, ...healthCard }, own);
  expect(result).toBe(6);
  const submitLOA = (id: string) => submitLOAData('pending', id, own, { loacode: 'A1' });
  await submitLOA(requestid);
  await expect(submitLOA('unknown')).rejects.toMatchObject({ data: { result: -9 } });
});

it.each([
  [{ status: 1, result: 0 }, 1],
  [{ status: 0, result: -5 }, -5],
  [{ result: 2 }, 2],
])('reads the result of an LOA verification: %j', async (body, expectedResult) => {
  await sandbox.addFault({ path: '/api/patient/verifyloa', status: 200, body });
  expect(await verifyLOA({})).toBe(expectedResult);
});

it('marks an invitation as ignored only if the back end confirms it', async () => {
  await signIn();
  const [{ invitetoken = '' } = {}] = await getAllInvites();
  const isIgnored = () => store.getState().Invites.inviteData[invitetoken]?.ignore;
  await sandbox.addFault({ path: `/api/invites/invitation/${invitetoken}/ignore`, status: 200, body: { result: 0 } });
  await expect(postIgnoreSpecificInvite(invitetoken)).rejects.toMatchObject({ data: { result: 0 } });
  expect(isIgnored()).toBe(false);
  await postIgnoreSpecificInvite(invitetoken);
  expect(isIgnored()).toBe(true);
  await reconsiderIgnoredInvite(invitetoken);
  expect(isIgnored()).toBe(false);
});

it('does not let an ID from a link change the path of the request', async () => {
  await signIn();
  await sandbox.delete('/calls');
  await expect(postIgnoreSpecificInvite('..')).rejects.toThrow('cannot be a part of an address');
  await expect(getSpecificInvite('../../patient/account')).rejects.toMatchObject({ data: { result: 0 } });
  expect(await sandbox.getRequests('/api/')).toMatchObject([
    { path: '/api/invites/invitation/..%2F..%2Fpatient%2Faccount' },
  ]);
});

it('reuses the blocked days of a doctor for a few seconds', async () => {
  await signIn();
  const fetchBlockedDays = () => getBlockedDatesByDoctorTag('rvillare', 'doctor2', { monthLimit: 1 });
  const getRequests = () => sandbox.getRequests('/api/appointments/blockoff');
  const blockedDays = await fetchBlockedDays();
  // In the sample data, the day twelve days from now is blocked: May 13. The fifth number is the bit mask for May.
  expect(blockedDays[0]?.f2f['2031']?.[4]).toBe(1 << 12);
  expect(await fetchBlockedDays()).toBe(blockedDays);
  const query = '?usertag=rvillare&startdate=2031-04-30T16%3A00%3A00Z&enddate=2031-05-31T16%3A00%3A00Z';
  expect(await getRequests()).toEqual([expect.objectContaining({ host: 'directory', query })]);

  store.dispatch({ ...EventsList.addBlockedDays({ doctor2: [] }), lastUpdated: Date.parse('2020-01-01') });
  expect(await fetchBlockedDays()).toEqual(blockedDays);
  expect(await getRequests()).toHaveLength(2);
  await expect(getBlockedDatesByDoctorTag('rvillare', '')).rejects.toThrow('No doctor tag or doctor id provided');
});

it('treats missing blocked days as an empty list only after a success response', async () => {
  const mockResponse = (body: object) =>
    sandbox.addFault({ host: 'directory', path: '/api/appointments/blockoff/v2', status: 200, body });
  await mockResponse({ statusCode: 1000 });
  await expect(getBlockedDatesByDoctorTag('rvillare', 'doctor3')).rejects.toBeDefined();
  await mockResponse({ statusCode: 0 });
  expect(await getBlockedDatesByDoctorTag('rvillare', 'doctor3')).toEqual([]);
});

it('finds the request if the booking response has no request ID', async () => {
  const { own } = (await signIn()).records;
  await sandbox.addFault({ path: '/api/appointments/book', status: 'lost', body: { result: 1 } });
  expect(await bookAppointmentByToken(mondayBooking, own)).toMatchObject({ result: 1, requestid: expect.any(String) });
});
