/*
 * Checks booking, paying, cancelling and rescheduling against the sandbox. Each test creates its
 * own account, whose patient records come with sample appointments, and then acts with the
 * credential that the endpoint expects: `Access` for the account, `Token` for one patient record,
 * `ApptConfirmation` for a reminder. Clinic decisions and payments are triggered through
 * `sandbox`, and their effect is read back through the API. Days are counted in Philippine time,
 * whatever the time zone of the computer that runs the tests.
 */
import { callAPI } from './api';
import { sandbox } from './sandbox';

const hour = 3_600_000;
const day = 24 * hour;

/**
 * Shifts the time by eight hours and then reads the UTC date, which gives the date in the
 * Philippines: at 20:00 UTC on a Sunday, it is already Monday's.
 */
const getPhilippineDay = (daysFromToday: number) =>
  new Date(Date.now() + 8 * hour + daysFromToday * day).toISOString().slice(0, 10);
/**
 * The result is in UTC, so midnight in the Philippines appears as 16:00 on the day before.
 */
const getMidnight = (philippineDay: string) => new Date(`${philippineDay}T00:00:00+08:00`).toISOString();

/** Some values of `result` in the responses to booking requests. */
const paymentRequired = 5;
const alreadyBooked = -1;
const notBookable = -9;

const bookingRequest = {
  clinicid: 'clinic21',
  virtualconsult: false,
  paymentmode: 'direct',
  chiefcomplaint: 'Headache',
};

const fetchFromAPI = (path: string, credential: string) => callAPI('get', path, undefined, credential);

/**
 * Puts the patient's appointments (`now`, `future`), open requests and rejected requests into one
 * object. The three requests run one after another.
 */
const fetchAppointments = async (credential: string) => ({
  ...(await fetchFromAPI('/appointments', credential)),
  pending: await fetchFromAPI('/appointments/requests', credential),
  denied: await fetchFromAPI('/appointments/denied', credential),
});

it('gives each new account sample appointments, an open and a rejected request, and an invitation', async () => {
  const { accesstoken, records } = await sandbox.createAccount();
  const ownAppointments = await fetchAppointments(`Token ${records.own.accesstoken}`);
  const daughtersAppointments = await fetchAppointments(`Token ${records.daughters.accesstoken}`);
  const { invites } = await fetchFromAPI('/invites', `Access ${accesstoken}`);

  expect(ownAppointments.now).toMatchObject({
    status: 'Queued',
    date: getMidnight(getPhilippineDay(0)),
    token: records.own.token,
  });
  expect(ownAppointments.denied).toHaveLength(1);
  // Only the account owner's record has an appointment today. The daughter's has a future one and
  // an open request.
  expect(daughtersAppointments.now).toBeUndefined();
  expect(daughtersAppointments.future).toMatchObject([{ status: 'Queued' }]);
  expect(daughtersAppointments.pending).toMatchObject([{ status: 'Pending' }]);
  expect(invites).toMatchObject([{ status: 0, usertag: 'mtolenti' }]);
  // The account's own credential can't list appointments, which belong to a patient record.
  expect(await fetchFromAPI('/appointments', `Access ${accesstoken}`)).toEqual({ status: 403 });
});

it('books an appointment for a patient with a record, and rejects past days and a second open request', async () => {
  const { records } = await sandbox.createAccount();
  const credential = `Token ${records.own.accesstoken}`;
  // `otherFields` comes last, so a test can override any field of the request, the date included.
  const bookDayFromToday = (daysFromToday: number, otherFields = {}) => {
    const date = getMidnight(getPhilippineDay(daysFromToday));
    return callAPI('post', '/appointments/book', { ...bookingRequest, date, ...otherFields }, credential);
  };

  expect(await bookDayFromToday(-1)).toEqual({ result: notBookable });
  // The day is the same as in the accepted request below, so the refusal comes from
  // `virtualconsult` alone.
  expect(await bookDayFromToday(2, { virtualconsult: true })).toEqual({ result: notBookable });
  const { result, requestid } = await bookDayFromToday(2);
  expect(result).toBe(1);
  // A different day doesn't help: the request from above is still open and blocks another one.
  expect(await bookDayFromToday(4)).toEqual({ result: alreadyBooked });

  // The clinic's 10:30 is Philippine time, hence the 02:30 UTC expected below.
  await sandbox.post(`/appointments/${requestid}/accept`, { time: '10:30' });
  const { future, pending } = await fetchAppointments(credential);
  expect(pending).toEqual([]);
  expect(future).toMatchObject([{ requestid, starttime: `${getPhilippineDay(2)}T02:30:00.000Z` }]);
});

it('calculates the booking fee itself, and passes the request to the clinic after the payment', async () => {
  const { accesstoken, records } = await sandbox.createAccount();
  const credential = `Access ${accesstoken}`;
  // Sunday is 0, and Saturday is 6.
  const isWeekday = (philippineDay: string) => new Date(philippineDay).getUTCDay() % 6 !== 0;
  // Three days in a row include at least one weekday: on a Friday, Saturday and Sunday are skipped
  // and Monday is taken. In `isWeekday`, the remainder by 6 is 0 just for Sunday (0) and Saturday
  // (6).
  const nextWeekday = [1, 2, 3].map(getPhilippineDay).find(isWeekday) ?? '';
  const [year, month, dayOfMonth] = nextWeekday.split('-');
  // The order of the fields matters: `clinicid` replaces the one in `bookingRequest`, and
  // `birthdate` the one in the patient's record. Both dates are in the order month/day/year.
  const newPatientRequest = {
    ...bookingRequest,
    ...records.own.patient,
    clinicid: 'clinic41',
    usertag: 'mtolenti',
    birthdate: '07/02/1990',
    appointmentdate: `${month}/${dayOfMonth}/${year}`,
  };
  const postNewPatientRequest = (path: string, otherFields = {}) =>
    callAPI('post', path, { ...newPatientRequest, ...otherFields }, credential);

  // The request claims a fee of 1, but the response has the clinic's 1200, so the client can't set
  // its own price.
  expect(await postNewPatientRequest('/patient/checkfees', { fee: 1 })).toEqual({
    result: 1,
    fee: 1200,
    servicecharge: 50,
  });
  // With the ID of a person with a disability (PWD), the fee is 20 % lower.
  expect(await postNewPatientRequest('/patient/checkfees', { pwdid: 'id1' })).toEqual({
    result: 1,
    fee: 960,
    servicecharge: 50,
  });
  // Registering already stores the request, although its result asks for payment. It is listed as
  // `payment` until then.
  const { result, requestid } = await postNewPatientRequest('/patient/register');
  expect(result).toBe(paymentRequired);
  expect(await postNewPatientRequest('/patient/checkfees', { bookinginvite: 'made up' })).toEqual({
    result: notBookable,
  });
  // The subtotal is the fee without the service charge of 50.
  expect(await fetchFromAPI('/appointments/newrequests', credential)).toMatchObject([
    { requesttoken: requestid, status: 'payment', subtotal: 1200 },
  ]);

  // The sandbox names the bill after the request, so the ID from the registration is enough to pay
  // it.
  await sandbox.post(`/payments/bill-${requestid}/pay`);
  expect(await fetchFromAPI('/appointments/newrequests', credential)).toMatchObject([
    { status: 'Pending', billingsettlementdate: expect.any(String) },
  ]);
});

it('shows and cancels a booking request only for its own patient', async () => {
  const { accesstoken, records } = await sandbox.createAccount();
  const daughtersCredential = `Token ${records.daughters.accesstoken}`;
  // Uses the open request that the daughter's record starts with, so nothing has to be booked
  // first.
  const [{ requestid }] = (await fetchAppointments(daughtersCredential)).pending;
  const otherAccount = await sandbox.createAccount();
  const path = `/appointments/apprequest/${requestid}`;
  const reason = 'She is well again.';
  const cancelRequest = (credential: string) =>
    callAPI('post', '/appointments/cancel', { requestid, reason }, credential);

  expect(await fetchFromAPI(path, `Access ${otherAccount.accesstoken}`)).toEqual({ result: -9 });
  // Both records belong to the same account, but the token of one can't cancel a request of the
  // other.
  expect(await cancelRequest(`Token ${records.own.accesstoken}`)).toEqual({ result: -9 });
  expect(await cancelRequest(daughtersCredential)).toEqual({ result: 1 });
  // Viewing is possible with the account's credential, and the cancelled request keeps the reason.
  expect(await fetchFromAPI(path, `Access ${accesstoken}`)).toMatchObject({ status: 'cancelled', reason });
});

it('reschedules an appointment with only the access token of its reminder', async () => {
  const { accesstoken, records } = await sandbox.createAccount();
  const credential = `Access ${accesstoken}`;
  const { now: todaysAppointment } = await fetchAppointments(`Token ${records.own.accesstoken}`);
  // The reminder is for the sample appointment of today, so the test needs no booking before it.
  const remindPath = `/appointments/${todaysAppointment.requestid}/remind`;
  const { id: reminderID } = await sandbox.post<{ id: string }>(remindPath, { message: 'See you.' });
  const fetchReminder = () => fetchFromAPI(`/appointmentconfirmation/${reminderID}`, credential);
  const { confirmationstatus, extradata } = await fetchReminder();
  expect(confirmationstatus).toBe('pending');

  const newDate = getMidnight(getPhilippineDay(3));
  // The reminder carries an access token of its own, sent under its own scheme. Booking with it
  // needs no patient credential.
  const reminderCredential = `ApptConfirmation ${extradata.accesstoken}`;
  expect(
    await callAPI('post', '/appointments/book', { ...bookingRequest, date: newDate }, reminderCredential),
  ).toMatchObject({ result: 1 });
  // The booking request didn't name the reminder, so the server found it by the token.
  expect(await fetchReminder()).toMatchObject({ confirmationstatus: 'rescheduled' });
});
