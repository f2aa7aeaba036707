import { control } from '@test/control';
import { signIn } from '@test/signIn';
import { waitFor } from '@testing-library/react';

import { settings } from '@/core/config';
import { callConnection } from '@/core/navigation/queueCalls';
import { System } from '@/core/slices/system';
import { store } from '@/core/store/store';
import { Call } from '@/modules/calls/slice';
import type { PushData } from '@/platform/push.types';

import { notifeeEventHandler, notificationHandler } from './notificationHandler';

const queued = () => store.getState().Navigation.queue.PUSHNOTIF;
const chat = { name: 'Flow__Chat/ChatScreen', params: { token: 'OWN', selectedToken: 'OWN' } };
const appointments = { name: 'Tabbed/Doctors', params: { selectedToken: 'OWN', screen: 'Flow__Doctors/Appointments' } };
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
  [{ token: 'OWN', type: 'bookingaccept' }, appointments],
  [{ token: 'OWN', type: 'bookingdenied', requesttoken: 'r' }, appointments],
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
  [{ token: 't', type: 'vx-loyalty-pending-points' }, { name: 'Flow__VXWallet/LoyaltyDashboard' }],
  [{ programcode: 'p', refUrl: 'https://p.example/a' }, page('https://p.example/a')],
  [{ programcode: 'p', refUrl: 'https://p.example/a', programparams: 'b=1' }, page('https://p.example/a?b=1')],
  [{ programcode: 'p', refUrl: 'https://p.example/?a', programparams: 'b=1' }, page('https://p.example/?a&b=1')],
  [
    { type: 'vx_advertisement', url: `${settings.publicSiteURL}portal/files` },
    { name: 'Tabbed', params: { screen: 'Tabbed/Files' } },
  ],
])('%j opens its screen', async (data, entry) => {
  await notificationHandler({ data: filled(data) as PushData });
  expect(queued()).toMatchObject(filled(entry));
});

it.each<PushData>([
  { token: 'unknown', type: 'note' },
  { token: 'unknown', type: 'bookingaccept' },
  { token: 'OWN', type: 'constructor' },
  { token: 'OWN', other: '1' },
  { programcode: 'p', refUrl: 'http://p.example/' },
  { programcode: 'p', refUrl: 'javascript:alert(1)' },
  { type: 'vx_advertisement', url: 'https://elsewhere.example/portal/files' },
  { orderid: '../update' },
  { type: 'note' },
])('%j opens nothing', async (data) => {
  await notificationHandler({ data: filled(data) });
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

it('fetches a newly booked record as soon as the notification is shown, and opens nothing', async () => {
  await control.delete('/calls');
  const notification = (token: string) => ({ title: '', body: '', data: { token, type: 'bookingaccept' } });
  await notifeeEventHandler({ type: 3, detail: { notification: notification(own) } });
  expect(await control.calls('/api/patient/account')).toEqual([]);
  await notifeeEventHandler({ type: 3, detail: { notification: notification('new') } });
  await waitFor(async () => expect(await control.calls('/api/patient/account')).toHaveLength(1));
  expect(queued()).toBeUndefined();
});
