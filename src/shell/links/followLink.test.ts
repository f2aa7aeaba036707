import { control } from '@test/control';
import { signIn } from '@test/signIn';

import { settings } from '@/core/config';
import { callConnection } from '@/core/navigation/queueCalls';
import { System } from '@/core/slices/system';
import { store } from '@/core/store/store';
import { Call } from '@/modules/calls/slice';

import { followLink } from './followLink';

const queued = () => store.getState().Navigation.queue.DYNAMICLINKS;
const chat = { name: 'Flow__Chat/ChatScreen', params: { token: 'OWN', selectedToken: 'OWN' } };
const points = { name: 'Flow__VXWallet/LoyaltyDashboard' };

let own: string;
let linked: string;

/** OWN stands for a record that the account holds, OTHER for one that it doesn't. */
const filled = <Value>(value: Value): Value =>
  JSON.parse(JSON.stringify(value).replaceAll('OWN', own).replaceAll('OTHER', linked));

beforeEach(async () => {
  store.dispatch(System.SystemReset());
  callConnection.current = 'DISCONNECTED';
  const { records } = await signIn();
  own = records.own.token;
  linked = records.linked.token;
});

const startCallWith = (token: string) => {
  callConnection.current = 'CONNECTED';
  store.dispatch(Call.incomingCall({ token, _STATUS: 'connected' }));
};

it.each([
  ['?token=OWN&type=Note&params=1', chat],
  ['?token=OWN&type=note&params=1&uploadid=plain', chat],
  [
    '?token=OWN&type=note&params=1&uploadid=a.b',
    { name: 'Rezid__Viewers/FileViewer', params: { uploadid: 'a.b', token: 'OWN', cloudFileType: 'session' } },
  ],
  ['?token=OWN&type=bookingaccept&params=1', { name: 'Tabbed/Doctors', params: { opensOn: 'combined' } }],
  ['?token=OWN&fulfillmenttransactionid=f&type=note', points],
  ['?healthupdateresponseid=h1&token=OWN', { name: 'profile/healthUpdate', params: { responseid: 'h1' } }],
  [
    '?token=OTHER&type=note',
    {
      name: 'Flow__Accounts/ClaimTokens',
      params: { token: 'OTHER', returnURL: '?token=OTHER&type=note', bypassConsent: true, bypassRegister: true },
    },
  ],
  [
    'https://any.example/dr.reyes?invite=i1',
    { name: 'Flow__Appointments/BookingInvite', params: { invitetoken: 'i1', usertag: 'dr.reyes' } },
  ],
  [`${settings.publicSiteURL}portal/files`, { name: 'Tabbed/Files' }],
])('%s opens its screen', async (link, entry) => {
  await followLink(filled(link));
  expect(queued()).toMatchObject(filled(entry));
});

it.each([
  '?token=OWN',
  '?token=OWN&type=note',
  '?token=OWN&type=constructor&params=1',
  '?token=../update&type=note&params=1',
  '?healthupdateresponseid=..',
  'https://any.example/..%2Fupdate?invite=i1',
  '?token=%zz',
])('%s opens nothing', async (link) => {
  await followLink(filled(link));
  expect(queued()).toBeUndefined();
});

it('opens the screen of the last link, also when an earlier one is answered later', async () => {
  const path = '/api/appointments/newrequests';
  await control.fault({ path, status: 200, body: [{ requesttoken: 'r1', status: 'Pending' }], delay: 1000 });
  const first = followLink('?requesttoken=r1');
  await followLink(`${settings.publicSiteURL}portal/files`);
  await first;
  expect(queued()).toMatchObject({ name: 'Tabbed/Files' });
});

it('lets a pressed call ring though the first look for it is lost', async () => {
  await control.post(`/sessions/${own}`);
  await control.fault({ path: '/api/sessions/accountactive', status: 'drop' });
  await followLink(filled('?token=OWN&type=sessionstart&params=1'));
  expect(store.getState().Call.calls).toMatchObject([{ token: own, _STATUS: 'ringing' }]);
});

it.each([
  ['a call with the same record', 'OWN', 'note', undefined],
  ['a call with the same record', 'OWN', 'bookingdenied', { name: 'Tabbed/Doctors', params: { opensOn: 'declined' } }],
  ['a call with the same record', 'OWN', 'loyaltypoints', points],
  ['another call', 'OTHER', 'bookingdenied', undefined],
])('during %s (%s) the type %s opens what does not disturb it', async (_, token, type, entry) => {
  startCallWith(filled(token));
  await followLink(filled(`?token=OWN&type=${type}&params=1`));
  if (entry) expect(queued()).toMatchObject(entry);
  else expect(queued()).toBeUndefined();
});

it('keeps the record for a registration while nobody is signed in, and asks nobody', async () => {
  store.dispatch(System.SystemReset());
  await control.delete('/calls');
  await followLink('?token=abc&type=note&params=1');
  expect([queued(), store.getState().Account.tokenForRegister]).toEqual([undefined, 'abc']);
  expect(await control.calls('/api')).toEqual([]);
});
