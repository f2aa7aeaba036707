import axios, { type AxiosError } from 'axios';

import { callAPI } from './api';
import { control } from './control';

const address = (host: string, path: string) => {
  const { origin } = new URL(globalThis.tessalineSettings?.productionURL ?? '');
  return `${origin.replace('api.', `${host}.`)}${path}`;
};
const time = address('api', '/api/time');

it('answers each host by its own routes', async () => {
  const { data: now } = await axios.get(time);
  const photo = await axios.head(address('files', '/samples/photo.jpg'));

  expect(Date.parse(now.now)).toBeCloseTo(Date.now(), -4);
  expect(photo.headers['content-type']).toBe('image/jpeg');
  await expect(axios.get(address('flags', '/api/time'))).rejects.toMatchObject({ response: { status: 404 } });
  // A record that it lacks is no unknown call.
  await expect(axios.get(address('go', '/nothing'))).rejects.toMatchObject({ response: { status: 404 } });
  expect(await control.delete('/calls/unknown')).toEqual([`GET ${address('flags', '/api/time')}`]);
});

it('keeps no gift card’s code among the calls', async () => {
  const cards = '/api/wallet/giftcards';
  await axios.get(address('api', `${cards}?redeem_code=GC7K2M1000&limit=10`)).catch(() => {});
  await axios.post(address('api', `${cards}/GC7K2M1000/refund`)).catch(() => {});

  const calls = await control.calls(cards);
  expect(calls.map(({ path, query }) => path + query)).toEqual([
    `${cards}?redeem_code=CODE&limit=10`,
    `${cards}/CODE/refund`,
  ]);
});

it('lists what it offers under /control, and knows nothing else there', async () => {
  const { data: handles } = await axios.get(address('app', '/control'));

  expect(handles).toContainEqual({
    method: 'POST',
    path: '/control/appointments/:id/accept',
    sentence: expect.stringContaining('accepts'),
  });
  await expect(axios.get(address('app', '/control/clok'))).rejects.toMatchObject({
    response: { status: 404, data: { message: expect.stringContaining('knows no GET') } },
  });
});

it.each([
  ['/faults', {}, 'A fault needs a delay or a status'],
  ['/faults', { statsu: 500 }, 'A fault needs a delay or a status'],
  ['/faults', { status: 500, pth: '/api/version' }, 'knows only these fields'],
  ['/version', {}, 'The version must be a number.'],
])('refuses to %s what would do something else than meant: %j', async (path, body, message) => {
  await expect(control.post(path, body)).rejects.toThrow(new RegExp(`gave 400: .*${message}`));
  expect((await axios.get(address('api', '/api/version'))).data).toEqual({ version: 20250731 });
});

it.each([
  ['/sessions/x', {}, 404],
  ['/flags', { app_vxbabybok: true }, 400],
  ['/push', {}, 400],
])('refuses to %s what it can’t do', async (path, body, status) => {
  await expect(control.post(path, body)).rejects.toThrow(`gave ${status}`);
});

it('shows a browser the sample patient’s things with buttons that work once', async () => {
  const look = async () => {
    const { data } = await axios.get(address('app', '/control'), { headers: { accept: 'text/html' } });
    return new DOMParser().parseFromString(data, 'text/html');
  };
  const accept = (await look()).querySelector<HTMLElement>('form[data-path$="/accept"]')?.dataset.path ?? '';

  await control.post(accept, { time: '16:45' });

  expect((await look()).body.textContent).toContain('16:45: accepted');
  await expect(control.post(accept)).rejects.toThrow('gave 409');
});

it('moves its clock and keeps it running', async () => {
  await control.post('/clock', { set: '2031-05-01T23:59:59.000Z' });
  await control.moveClock(1000);

  expect((await axios.get(time)).data.now).toMatch(/^2031-05-02T00:00:0/);
  await expect(control.post('/clock', { set: 'soon' })).rejects.toThrow('That is no time.');
});

it('fails the next call that fits, and only that', async () => {
  await control.fault({ path: '/api/time', method: 'GET', status: 503, body: { result: -9 } });
  await control.fault({ path: '/api/time', status: 'drop' });

  const outcome = (method: string) =>
    axios({ method, url: time }).then(
      ({ status }) => status,
      (failure: AxiosError) => failure.response?.status ?? failure.code,
    );

  expect(await outcome('delete')).toBe('ERR_NETWORK');
  expect(await outcome('get')).toBe(503);
  expect(await outcome('get')).toBe(200);
});

it('leaves out on demand what isn’t sure to come', async () => {
  const { own } = (await control.newAccount()).records;
  const today = async () => (await callAPI('get', '/appointments', undefined, `Token ${own.accesstoken}`)).now;
  const found = async () => {
    const { data } = await axios.get(address('directory', '/api/directory/getdoctors?usertag=lsantos'));
    return JSON.parse(data.payload.doctors).hits.hits[0]._source;
  };
  const whole = await today();

  await control.post('/spare');
  const [visit, doctor] = [await today(), await found()];
  await control.delete('/spare');

  expect(visit).toMatchObject({ status: 'Queued', pqeid: whole.pqeid, clinicname: 'Online Clinic' });
  expect(visit).not.toHaveProperty('requestid');
  expect(doctor).toMatchObject({ usertag: 'lsantos', lastname: 'Santos' });
  expect(doctor).not.toHaveProperty('provider');
  expect(await today()).toEqual(whole);
});

it('tells which calls came in, with their credential', async () => {
  await control.delete('/calls');
  await axios.get(`${time}?page=2`, { headers: { Authorization: 'Access abc' } });

  expect(await control.calls('/api')).toEqual([
    { host: 'api', method: 'GET', path: '/api/time', query: '?page=2', authorization: 'Access abc' },
  ]);
});

it('leads short links on', async () => {
  const { link } = await control.post<{ link: string }>('/links', { code: 'abc', target: time });

  expect((await axios.head(link)).request.responseURL).toBe(time);
});
