import { callAPI } from './api';
import { control } from './control';

const day = 86_400_000;
const philippineDay = (daysOn: number) =>
  new Date(Date.now() + 8 * 3_600_000 + daysOn * day).toISOString().slice(0, 10);
const midnight = (dayID: string) => new Date(`${dayID}T00:00:00+08:00`).toISOString();

const visit = { clinicid: 'clinic21', virtualconsult: false, paymentmode: 'direct', chiefcomplaint: 'Headache' };
const lists = async (credential: string) => ({
  ...(await callAPI('get', '/appointments', undefined, credential)),
  pending: await callAPI('get', '/appointments/requests', undefined, credential),
  denied: await callAPI('get', '/appointments/denied', undefined, credential),
});

it('gives every sample account one of each', async () => {
  const { accesstoken, records } = await control.newAccount();
  const own = await lists(`Token ${records.own.accesstoken}`);
  const daughters = await lists(`Token ${records.daughters.accesstoken}`);
  const { invites } = await callAPI('get', '/invites', undefined, `Access ${accesstoken}`);

  expect(own.now).toMatchObject({ status: 'Queued', date: midnight(philippineDay(0)), token: records.own.token });
  expect(own.denied).toHaveLength(1);
  expect(daughters.now).toBeUndefined();
  expect(daughters.future).toMatchObject([{ status: 'Queued' }]);
  expect(daughters.pending).toMatchObject([{ status: 'Pending' }]);
  expect(invites).toMatchObject([{ status: 0, usertag: 'mtolenti' }]);
  expect(await callAPI('get', '/appointments', undefined, `Access ${accesstoken}`)).toEqual({ status: 403 });
});

it('books for a known patient once, and the clinic takes it on', async () => {
  const { records } = await control.newAccount();
  const credential = `Token ${records.own.accesstoken}`;
  const book = (daysOn: number, more = {}) =>
    callAPI('post', '/appointments/book', { ...visit, date: midnight(philippineDay(daysOn)), ...more }, credential);

  expect(await book(-1)).toEqual({ result: -9 });
  expect(await book(2, { virtualconsult: true })).toEqual({ result: -9 });
  const { result, requestid } = await book(2);
  expect(result).toBe(1);
  expect(await book(4)).toEqual({ result: -1 });

  await control.post(`/appointments/${requestid}/accept`, { time: '10:30' });
  const { future, pending } = await lists(credential);
  expect(pending).toEqual([]);
  expect(future).toMatchObject([{ requestid, starttime: `${philippineDay(2)}T02:30:00.000Z` }]);
});

it('sets the price itself, and waits for the payment', async () => {
  const { accesstoken, records } = await control.newAccount();
  const wish = { ...visit, clinicid: 'clinic41', usertag: 'mtolenti', appointmentdate: '' };
  const open = [1, 2, 3].map(philippineDay).find((id) => new Date(id).getUTCDay() % 6) ?? '';
  const [year, month, date] = open.split('-');
  const person = { ...records.own.patient, birthdate: '07/02/1990' };
  const ask = (path: string, more = {}) =>
    callAPI(
      'post',
      path,
      { ...wish, ...person, ...more, appointmentdate: `${month}/${date}/${year}` },
      `Access ${accesstoken}`,
    );

  expect(await ask('/patient/checkfees', { fee: 1 })).toEqual({ result: 1, fee: 1200, servicecharge: 50 });
  expect(await ask('/patient/checkfees', { pwdid: 'id1' })).toEqual({ result: 1, fee: 960, servicecharge: 50 });
  const { result, requestid } = await ask('/patient/register');
  expect(result).toBe(5);
  expect(await ask('/patient/checkfees', { bookinginvite: 'made up' })).toEqual({ result: -9 });
  expect(await callAPI('get', '/appointments/newrequests', undefined, `Access ${accesstoken}`)).toMatchObject([
    { requesttoken: requestid, status: 'payment', subtotal: 1200 },
  ]);

  await control.post(`/payments/bill-${requestid}/pay`);
  expect(await callAPI('get', '/appointments/newrequests', undefined, `Access ${accesstoken}`)).toMatchObject([
    { status: 'Pending', billingsettlementdate: expect.any(String) },
  ]);
});

it('shows and cancels a request only for those it belongs to', async () => {
  const { accesstoken, records } = await control.newAccount();
  const [request] = (await lists(`Token ${records.daughters.accesstoken}`)).pending;
  const stranger = await control.newAccount();
  const path = `/appointments/apprequest/${request.requestid}`;
  const cancel = { requestid: request.requestid, reason: 'She is well again.' };

  expect(await callAPI('get', path, undefined, `Access ${stranger.accesstoken}`)).toEqual({ result: -9 });
  expect(await callAPI('post', '/appointments/cancel', cancel, `Token ${records.own.accesstoken}`)).toEqual({
    result: -9,
  });
  expect(await callAPI('post', '/appointments/cancel', cancel, `Token ${records.daughters.accesstoken}`)).toEqual({
    result: 1,
  });
  expect(await callAPI('get', path, undefined, `Access ${accesstoken}`)).toMatchObject({
    status: 'cancelled',
    reason: cancel.reason,
  });
});

it('reminds of an appointment, which the patient then moves with the reminder alone', async () => {
  const { accesstoken, records } = await control.newAccount();
  const access = `Access ${accesstoken}`;
  const { now } = await lists(`Token ${records.own.accesstoken}`);
  const { id } = await control.post<{ id: string }>(`/appointments/${now.requestid}/remind`, { message: 'See you.' });
  const { confirmationstatus, extradata } = await callAPI('get', `/appointmentconfirmation/${id}`, undefined, access);
  expect(confirmationstatus).toBe('pending');

  const wish = { ...visit, date: midnight(philippineDay(3)) };
  expect(await callAPI('post', '/appointments/book', wish, `ApptConfirmation ${extradata.accesstoken}`)).toMatchObject({
    result: 1,
  });
  expect(await callAPI('get', `/appointmentconfirmation/${id}`, undefined, access)).toMatchObject({
    confirmationstatus: 'rescheduled',
  });
});
