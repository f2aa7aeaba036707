import { control } from '@test/control';
import { signIn } from '@test/signIn';
import { waitFor } from '@testing-library/react';

import { settings } from '@/core/config';
import { callConnection } from '@/core/navigation/queueCalls';
import { System } from '@/core/slices/system';
import { store } from '@/core/store/store';
import { Account } from '@/modules/accounts/slice';
import { Call } from '@/modules/calls/slice';
import type { PushData } from '@/platform/notifications/push.types';

import { displayNotification } from './displayNotification';
import { notifeeEventHandler, notificationHandler } from './notificationHandler';
import { notificationTypes } from './notificationTypes';
import { getNotificationType } from './parseNotification';

const queued = () => store.getState().Navigation.queue.PUSHNOTIF;
const chat = { name: 'Flow__Chat/ChatScreen', params: { token: 'OWN', selectedToken: 'OWN' } };
const appointments = (opensOn: string) => ({
  name: 'Tabbed/Doctors',
  params: { selectedToken: 'OWN', opensOn, screen: 'Flow__Doctors/Appointments' },
});
const page = (url: string) => ({ name: 'Flow__Viewers/OldWebview', params: { url, showBottomBar: false } });

let own: string;
const filled = <Value>(value: Value): Value => JSON.parse(JSON.stringify(value).replaceAll('OWN', own));

beforeEach(async () => {
  store.dispatch(System.SystemReset());
  callConnection.current = 'DISCONNECTED';
  own = (await signIn()).records.own.token;
});

it.each<[object, object]>([
  [{ token: 'OWN', type: 'Note' }, chat],
  [{ token: 'OWN' }, chat],
  [{ title: 'x', data: { token: 'OWN', type: 'note' } }, chat],
  [{ token: 'OWN', type: 'bookingaccept' }, appointments('combined')],
  [{ token: 'OWN', type: 'bookingdenied', requesttoken: 'r' }, appointments('declined')],
  [
    { token: 't', orderid: 'o1' },
    { name: 'Flow__Chat/OrderChatScreen', params: { token: 't', orderid: 'o1' } },
  ],
  [
    { invitetoken: 'i1', orderid: 'o1' },
    { name: 'Flow__Appointments/BookingInvite', params: { invitetoken: 'i1' } },
  ],
  [{ reminderid: 'r1' }, { name: 'Flow__Appointments/ApptConfirmationIntermediary', params: { reminderid: 'r1' } }],
  [
    { token: 'OWN', type: 'babybook-visitsummary' },
    { name: 'profile/dashboard', params: { babyToken: 'OWN' } },
  ],
  [{ type: 'vx-loyalty-pending-points' }, { name: 'Flow__VXWallet/LoyaltyDashboard' }],
  [
    { token: '', type: 'bookingdenied' },
    { name: 'Tabbed/Doctors', params: { opensOn: 'declined' } },
  ],
  // Named, a record that the account hasn't got yet would keep the entry waiting for its consents.
  [
    { token: 'late', type: 'bookingaccept' },
    { name: 'Tabbed/Doctors', params: { opensOn: 'combined', selectedToken: undefined } },
  ],
  [{ programcode: 'p', refUrl: 'https://p.example/a' }, page('https://p.example/a')],
  [{ programcode: 'p', refUrl: 'https://p.example/a', programparams: 'b=1' }, page('https://p.example/a?b=1')],
  [{ programcode: 'p', refUrl: 'https://p.example/?a', programparams: 'b=1' }, page('https://p.example/?a&b=1')],
  [{ type: 'vx_advertisement', url: `${settings.publicSiteURL}portal/files` }, { name: 'Tabbed/Files' }],
])('%j opens its screen', async (data, entry) => {
  await notificationHandler({ data: filled(data) as PushData });
  expect(queued()).toMatchObject(filled(entry));
});

it.each<PushData>([
  { token: 'unknown', type: 'note' },
  { token: 'unknown', type: 'babybook-visitsummary' },
  { token: 'OWN', type: 'constructor' },
  { token: 'OWN', other: '1' },
  { programcode: 'p', refUrl: 'http://p.example/' },
  { programcode: 'p', refUrl: 'javascript:alert(1)' },
  { type: 'vx_advertisement', url: 'https://elsewhere.example/portal/files' },
  { orderid: '../update' },
  { type: 'note' },
  { type: 'orders' },
])('%j opens nothing', async (data) => {
  await notificationHandler({ data: filled(data) });
  expect(queued()).toBeUndefined();
});

it('tells two types about the same thing apart by their names, and takes the first one without', () => {
  const { orders } = notificationTypes;
  const survey = { idField: 'orderid', findRoute: () => undefined };
  const replaced = jest.replaceProperty(notificationTypes, 'vx_advertisement', survey);
  const types = ['vx_advertisement', 'orders', 'else'].map((type) => getNotificationType({ orderid: 'o1', type }));
  replaced.restore();
  expect(types).toEqual([survey, orders, orders]);
});

it('gives up at once when nobody is signed in, and blames no connection', async () => {
  store.dispatch(System.SystemReset());
  await notificationHandler({ data: { token: own, type: 'note' } });
  expect(queued()).toBeUndefined();
});

it.each([
  ['OWN', 'note', false],
  ['OWN', 'bookingaccept', false],
  ['OWN', 'babybook-visitsummary', true],
  ['OWN', 'vx-loyalty-pending-points', true],
  ['other', 'vx-loyalty-pending-points', false],
])('during a call with %s, a notification for OWN of type %s opens: %s', async (token, type, opens) => {
  callConnection.current = 'CONNECTED';
  store.dispatch(Call.incomingCall({ token: filled(token), _STATUS: 'connected' }));
  await notificationHandler({ data: filled({ token: 'OWN', type }) });
  expect(Boolean(queued())).toBe(opens);
});

it('fetches what has changed as soon as the notification is shown, and opens nothing', async () => {
  await control.delete('/calls');
  const show = (token: string) =>
    notifeeEventHandler({
      type: 3,
      detail: { notification: { title: '', body: '', data: { token, type: 'bookingaccept' } } },
    });
  await show(own);
  await waitFor(async () => expect(await control.calls('/api/appointments')).not.toEqual([]));
  expect(await control.calls('/api/patient/account')).toEqual([]);
  await show('new');
  expect(await control.calls('/api/patient/account')).toHaveLength(1);
  expect(queued()).toBeUndefined();
});

it('fetches it also where notifications may not be shown', async () => {
  await control.post('/push/permission', { status: 0 });
  await control.delete('/calls');
  await displayNotification({ notification: { title: 'Accepted' }, data: { token: 'new', type: 'bookingaccept' } });
  await control.post('/push/permission', { status: 1 });
  expect(await control.calls('/api/patient/account')).toHaveLength(1);
});

it('lets a call ring whose notification is shown, without a press', async () => {
  const call = await control.post<PushData>(`/sessions/${own}`);
  await notificationHandler({ data: { ...call, token: own, type: 'sessionstart' } }, true);
  await waitFor(() => expect(store.getState().Call.calls).toMatchObject([{ token: own, _STATUS: 'ringing' }]));
});

it('fetches a record that the account has got with the booking, and opens its appointments', async () => {
  store.dispatch(Account.removeToken(own));
  await notificationHandler({ data: { token: own, type: 'bookingaccept' } });
  expect(store.getState().Account.details.validTokenObjectsByToken).toHaveProperty(own);
  expect(queued()).toMatchObject(filled(appointments('combined')));
});

it.each([
  ['r1', { name: 'Flow__Chat/RequestChatScreen', params: { requestToken: 'r1' } }],
  ['r2', undefined],
])('opens the chat of the request %s only if the account has made it', async (requesttoken, entry) => {
  const path = '/api/appointments/newrequests';
  await control.fault({ path, status: 200, body: [{ requesttoken: 'r1', status: 'Pending' }] });
  await notificationHandler({ data: { requesttoken } });
  if (entry) expect(queued()).toMatchObject(entry);
  else expect(queued()).toBeUndefined();
});

it('opens what a clinic wrote before it accepted a new patient', async () => {
  const { requesttoken } = await control.post<{ requesttoken: string }>(`/records/${own}/request`);
  await control.post(`/appointments/${requesttoken}/accept`);
  await notificationHandler({ data: { requesttoken } });
  expect(queued()).toMatchObject({ name: 'Flow__Chat/RequestChatScreen', params: { requestToken: requesttoken } });
});

it('opens the screen of the last press, also when an earlier one is answered later', async () => {
  const path = '/api/appointments/newrequests';
  await control.fault({ path, status: 200, body: [{ requesttoken: 'r1', status: 'Pending' }], delay: 1000 });
  await control.delete('/calls');
  const first = notificationHandler({ data: { requesttoken: 'r1' } });
  await waitFor(async () => expect(await control.calls(path)).not.toEqual([]));
  await notificationHandler({ data: { token: own, type: 'note' } });
  await first;
  expect(queued()).toMatchObject(filled(chat));
});
