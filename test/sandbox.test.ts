import axios, { type AxiosError } from 'axios';

import { callAPI } from './api';
import { sandbox } from './sandbox';

const getURL = (host: string, path: string) => {
  const { origin } = new URL(globalThis.tessalineSettings?.productionURL ?? '');
  return `${origin.replace('api.', `${host}.`)}${path}`;
};
const timeURL = getURL('api', '/api/time');

it('has separate routes for each host, and lists requests without a route', async () => {
  const { data: time } = await axios.get(timeURL);
  const photo = await axios.head(getURL('files', '/samples/photo.jpg'));

  expect(Date.parse(time.now)).toBeCloseTo(Date.now(), -4);
  expect(photo.headers['content-type']).toBe('image/jpeg');
  await expect(axios.get(getURL('flags', '/api/time'))).rejects.toMatchObject({ response: { status: 404 } });
  // This request has a route, but there is no short link with this name.
  await expect(axios.get(getURL('go', '/nothing'))).rejects.toMatchObject({ response: { status: 404 } });
  expect(await sandbox.delete('/calls/unknown')).toEqual([`GET ${getURL('flags', '/api/time')}`]);
});

it('hides the codes of gift cards in the request log', async () => {
  const giftCardsPath = '/api/wallet/giftcards';
  await axios.get(getURL('api', `${giftCardsPath}?redeem_code=GC7K2M1000&limit=10`)).catch(() => {});
  await axios.post(getURL('api', `${giftCardsPath}/GC7K2M1000/refund`)).catch(() => {});

  const requests = await sandbox.getRequests(giftCardsPath);
  expect(requests.map(({ path, query }) => path + query)).toEqual([
    `${giftCardsPath}?redeem_code=CODE&limit=10`,
    `${giftCardsPath}/CODE/refund`,
  ]);
});

it('lists the control endpoints under /control, and responds with an error to an unknown endpoint', async () => {
  const { data: controlRoutes } = await axios.get(getURL('app', '/control'));

  expect(controlRoutes).toContainEqual({
    method: 'POST',
    path: '/control/appointments/:id/accept',
    sentence: expect.stringContaining('accepts'),
  });
  await expect(axios.get(getURL('app', '/control/clok'))).rejects.toMatchObject({
    response: { status: 404, data: { message: expect.stringContaining('no route for GET') } },
  });
});

it.each([
  ['/faults', {}, 'A fault needs a delay or a status'],
  ['/faults', { statsu: 500 }, 'A fault needs a delay or a status'],
  ['/faults', { status: 500, pth: '/api/version' }, 'can only have these fields'],
  ['/version', {}, 'The version must be a number.'],
])('rejects a mistyped request to %s, without any effect: %j', async (path, body, message) => {
  await expect(sandbox.post(path, body)).rejects.toThrow(new RegExp(`returned 400: .*${message}`));
  expect((await axios.get(getURL('api', '/api/version'))).data).toEqual({ version: 20250731 });
});

it.each([
  ['a video call for an unknown patient record', '/sessions/x', {}, 404],
  ['a misspelt feature flag', '/flags', { app_vxbabybok: true }, 400],
  ['a push message without content', '/push', {}, 400],
])('rejects %s', async (_request, path, body, status) => {
  await expect(sandbox.post(path, body)).rejects.toThrow(`returned ${status}`);
});

it('shows the sample patient’s booking requests in the control panel, and accepts each only once', async () => {
  const fetchControlPage = async () => {
    const { data } = await axios.get(getURL('app', '/control'), { headers: { accept: 'text/html' } });
    return new DOMParser().parseFromString(data, 'text/html');
  };
  const acceptForm = (await fetchControlPage()).querySelector<HTMLElement>('form[data-path$="/accept"]');
  const acceptPath = acceptForm?.dataset.path ?? '';

  await sandbox.post(acceptPath, { time: '16:45' });

  expect((await fetchControlPage()).body.textContent).toContain('16:45: accepted');
  await expect(sandbox.post(acceptPath)).rejects.toThrow('returned 409');
});

it('sets and moves its clock, and rejects an invalid time', async () => {
  await sandbox.post('/clock', { set: '2031-05-01T23:59:59.000Z' });
  await sandbox.moveClock(1000);

  expect((await axios.get(timeURL)).data.now).toMatch(/^2031-05-02T00:00:0/);
  await expect(sandbox.post('/clock', { set: 'soon' })).rejects.toThrow('Invalid time.');
});

it('fails only the next request that matches the fault', async () => {
  await sandbox.addFault({ path: '/api/time', method: 'GET', status: 503, body: { result: -9 } });
  await sandbox.addFault({ path: '/api/time', status: 'drop' });

  const getOutcome = (method: string) =>
    axios({ method, url: timeURL }).then(
      ({ status }) => status,
      (error: AxiosError) => error.response?.status ?? error.code,
    );

  expect(await getOutcome('delete')).toBe('ERR_NETWORK');
  expect(await getOutcome('get')).toBe(503);
  expect(await getOutcome('get')).toBe(200);
});

it('omits the optional fields of responses while minimal responses are on', async () => {
  const { own } = (await sandbox.createAccount()).records;
  const fetchTodaysAppointment = async () =>
    (await callAPI('get', '/appointments', undefined, `Token ${own.accesstoken}`)).now;
  const fetchDoctor = async () => {
    const { data } = await axios.get(getURL('directory', '/api/directory/getdoctors?usertag=lsantos'));
    return JSON.parse(data.payload.doctors).hits.hits[0]._source;
  };
  const fullAppointment = await fetchTodaysAppointment();

  await sandbox.omitOptionalFields();
  const minimalAppointment = await fetchTodaysAppointment();
  const minimalDoctor = await fetchDoctor();
  await sandbox.restoreOptionalFields();

  expect(minimalAppointment).toMatchObject({
    status: 'Queued',
    pqeid: fullAppointment.pqeid,
    clinicname: 'Online Clinic',
  });
  expect(minimalAppointment).not.toHaveProperty('requestid');
  expect(minimalDoctor).toMatchObject({ usertag: 'lsantos', lastname: 'Santos' });
  expect(minimalDoctor).not.toHaveProperty('provider');
  expect(await fetchTodaysAppointment()).toEqual(fullAppointment);
});

it('logs the requests that it receives, with their credential', async () => {
  await sandbox.delete('/calls');
  await axios.get(`${timeURL}?page=2`, { headers: { Authorization: 'Access abc' } });

  expect(await sandbox.getRequests('/api')).toEqual([
    { host: 'api', method: 'GET', path: '/api/time', query: '?page=2', authorization: 'Access abc' },
  ]);
});

it('redirects short links to their target', async () => {
  const { link } = await sandbox.post<{ link: string }>('/links', { code: 'abc', target: timeURL });

  expect((await axios.head(link)).request.responseURL).toBe(timeURL);
});
