import { sandbox } from '@test/sandbox';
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
import { notifeeEventHandler, notificationHandler, refreshForNotification } from './notificationHandler';
import { notificationTypes } from './notificationTypes';
import { getNotificationType } from './parseNotification';

const getQueuedRoute = () => store.getState().Navigation.queue.PUSHNOTIF;
const chatRoute = { name: 'Flow__Chat/ChatScreen', params: { token: 'OWN', selectedToken: 'OWN' } };
const createAppointmentsRoute = (opensOn: string) => ({
  name: 'Tabbed/Doctors',
  params: { selectedToken: 'OWN', opensOn, screen: 'Flow__Doctors/Appointments' },
});
const createWebPageRoute = (url: string) => ({
  name: 'Flow__Viewers/OldWebview',
  params: { url, showBottomBar: false },
});

const requestsPath = '/api/appointments/newrequests';

/** The token of a patient record of the account. In the test cases, 'OWN' stands for this token. */
let ownToken: string;
const insertToken = <Value>(value: Value): Value => JSON.parse(JSON.stringify(value).replaceAll('OWN', ownToken));

beforeEach(async () => {
  store.dispatch(System.SystemReset());
  callConnection.current = 'DISCONNECTED';
  const { records } = await signIn();
  ownToken = records.own.token;
});

it.each<[object, object]>([
  [{ token: 'OWN', type: 'Note' }, chatRoute],
  [{ token: 'OWN' }, chatRoute],
  [{ title: 'x', data: { token: 'OWN', type: 'note' } }, chatRoute],
  [{ token: 'OWN', type: 'bookingaccept' }, createAppointmentsRoute('combined')],
  [{ token: 'OWN', type: 'bookingdenied', requesttoken: 'r' }, createAppointmentsRoute('declined')],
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
  // The route must not contain the token of an unknown patient record. The queue would wait for the record's consent.
  [
    { token: 'late', type: 'bookingaccept' },
    { name: 'Tabbed/Doctors', params: { opensOn: 'combined', selectedToken: undefined } },
  ],
  [{ programcode: 'p', refUrl: 'https://p.example/a' }, createWebPageRoute('https://p.example/a')],
  [
    { programcode: 'p', refUrl: 'https://p.example/a', programparams: 'b=1' },
    createWebPageRoute('https://p.example/a?b=1'),
  ],
  [
    { programcode: 'p', refUrl: 'https://p.example/?a', programparams: 'b=1' },
    createWebPageRoute('https://p.example/?a&b=1'),
  ],
  [{ type: 'vx_advertisement', url: `${settings.publicSiteURL}portal/files` }, { name: 'Tabbed/Files' }],
])('opens the screen of the notification %j', async (data, expectedRoute) => {
  await notificationHandler({ data: insertToken(data) as PushData });
  expect(getQueuedRoute()).toMatchObject(insertToken(expectedRoute));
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
])('opens no screen for the notification %j', async (data) => {
  await notificationHandler({ data: insertToken(data) });
  expect(getQueuedRoute()).toBeUndefined();
});

it('distinguishes types with the same id field by name, and uses the first type if the name is unknown', () => {
  const { orders } = notificationTypes;
  const surveyType = { idField: 'orderid', findRoute: () => undefined };
  const replacedType = jest.replaceProperty(notificationTypes, 'vx_advertisement', surveyType);
  const types = ['vx_advertisement', 'orders', 'else'].map((type) => getNotificationType({ orderid: 'o1', type }));
  replacedType.restore();
  expect(types).toEqual([surveyType, orders, orders]);
});

it('opens no screen while nobody is signed in, and does not retry', async () => {
  store.dispatch(System.SystemReset());
  await notificationHandler({ data: { token: ownToken, type: 'note' } });
  expect(getQueuedRoute()).toBeUndefined();
});

it.each([
  ['OWN', 'note', false],
  ['OWN', 'bookingaccept', false],
  ['OWN', 'babybook-visitsummary', true],
  ['OWN', 'vx-loyalty-pending-points', true],
  ['other', 'vx-loyalty-pending-points', false],
])(
  'during a call with the record %s, a notification for OWN with type %s opens: %s',
  async (callToken, type, opens) => {
    callConnection.current = 'CONNECTED';
    store.dispatch(Call.incomingCall({ token: insertToken(callToken), _STATUS: 'connected' }));
    await notificationHandler({ data: insertToken({ token: 'OWN', type }) });
    expect(Boolean(getQueuedRoute())).toBe(opens);
  },
);

it('fetches the new data when a notification is shown, but opens no screen', async () => {
  await sandbox.delete('/calls');
  const shownEventType = 3;
  const reportShown = (token: string) =>
    notifeeEventHandler({
      type: shownEventType,
      detail: { notification: { title: '', body: '', data: { token, type: 'bookingaccept' } } },
    });
  await reportShown(ownToken);
  await waitFor(async () => expect(await sandbox.getRequests('/api/appointments')).not.toEqual([]));
  expect(await sandbox.getRequests('/api/patient/account')).toEqual([]);
  await reportShown('new');
  expect(await sandbox.getRequests('/api/patient/account')).toHaveLength(1);
  expect(getQueuedRoute()).toBeUndefined();
});

it('fetches the new data even if notifications are not allowed', async () => {
  await sandbox.post('/push/permission', { status: 0 });
  await sandbox.delete('/calls');
  await displayNotification({ notification: { title: 'Accepted' }, data: { token: 'new', type: 'bookingaccept' } });
  await sandbox.post('/push/permission', { status: 1 });
  expect(await sandbox.getRequests('/api/patient/account')).toHaveLength(1);
});

it('lets a call ring when its notification is shown, before the patient presses it', async () => {
  const call = await sandbox.post<PushData>(`/sessions/${ownToken}`);
  await refreshForNotification({ data: { ...call, token: ownToken, type: 'sessionstart' } });
  await waitFor(() => expect(store.getState().Call.calls).toMatchObject([{ token: ownToken, _STATUS: 'ringing' }]));
});

it('fetches the new patient record of an accepted booking, and opens its appointments', async () => {
  store.dispatch(Account.removeToken(ownToken));
  await notificationHandler({ data: { token: ownToken, type: 'bookingaccept' } });
  expect(store.getState().Account.details.validTokenObjectsByToken).toHaveProperty(ownToken);
  expect(getQueuedRoute()).toMatchObject(insertToken(createAppointmentsRoute('combined')));
});

it.each([
  ['r1', { name: 'Flow__Chat/RequestChatScreen', params: { requestToken: 'r1' } }],
  ['r2', undefined],
])(
  'opens the chat about the booking request %s only if it belongs to the account',
  async (requesttoken, expectedRoute) => {
    await sandbox.addFault({ path: requestsPath, status: 200, body: [{ requesttoken: 'r1', status: 'Pending' }] });
    await notificationHandler({ data: { requesttoken } });
    if (expectedRoute) expect(getQueuedRoute()).toMatchObject(expectedRoute);
    else expect(getQueuedRoute()).toBeUndefined();
  },
);

it('opens the chat about a new patient’s booking request after the clinic has accepted it', async () => {
  const { requesttoken } = await sandbox.post<{ requesttoken: string }>(`/records/${ownToken}/request`);
  await sandbox.post(`/appointments/${requesttoken}/accept`);
  await notificationHandler({ data: { requesttoken } });
  expect(getQueuedRoute()).toMatchObject({
    name: 'Flow__Chat/RequestChatScreen',
    params: { requestToken: requesttoken },
  });
});

it('opens the screen of the last press, even if the response for an earlier press arrives later', async () => {
  await sandbox.addFault({
    path: requestsPath,
    status: 200,
    body: [{ requesttoken: 'r1', status: 'Pending' }],
    delay: 1000,
  });
  await sandbox.delete('/calls');
  const firstPress = notificationHandler({ data: { requesttoken: 'r1' } });
  await waitFor(async () => expect(await sandbox.getRequests(requestsPath)).not.toEqual([]));
  await notificationHandler({ data: { token: ownToken, type: 'note' } });
  await firstPress;
  expect(getQueuedRoute()).toMatchObject(insertToken(chatRoute));
});
