import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';

import { settings } from '@/core/config';
import { callConnection } from '@/core/navigation/queueCalls';
import { System } from '@/core/slices/system';
import { store } from '@/core/store/store';
import { Call } from '@/modules/calls/slice';

import { followLink } from './followLink';

const getQueuedRoute = () => store.getState().Navigation.queue.DYNAMICLINKS;
const chatRoute = { name: 'Flow__Chat/ChatScreen', params: { token: 'OWN', selectedToken: 'OWN' } };
const pointsRoute = { name: 'Flow__VXWallet/LoyaltyDashboard' };

const requestsPath = '/api/appointments/newrequests';

/** In the test cases, 'OWN' stands for the token of a patient record that the account has. */
let ownToken: string;
/** 'OTHER' stands for the token of a patient record that the account does not have. */
let otherToken: string;

const insertTokens = <Value>(value: Value): Value =>
  JSON.parse(JSON.stringify(value).replaceAll('OWN', ownToken).replaceAll('OTHER', otherToken));

beforeEach(async () => {
  store.dispatch(System.SystemReset());
  callConnection.current = 'DISCONNECTED';
  const { records } = await signIn();
  ownToken = records.own.token;
  otherToken = records.linked.token;
});

const startCallWith = (token: string) => {
  callConnection.current = 'CONNECTED';
  store.dispatch(Call.incomingCall({ token, _STATUS: 'connected' }));
};

it.each([
  ['?token=OWN&type=Note&params=1', chatRoute],
  ['?token=OWN&type=note&params=1&uploadid=plain', chatRoute],
  [
    '?token=OWN&type=note&params=1&uploadid=a.b',
    { name: 'Rezid__Viewers/FileViewer', params: { uploadid: 'a.b', token: 'OWN', cloudFileType: 'session' } },
  ],
  ['?token=OWN&type=bookingaccept&params=1', { name: 'Tabbed/Doctors', params: { opensOn: 'combined' } }],
  ['?token=OWN&fulfillmenttransactionid=f&type=note', pointsRoute],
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
])('opens the screen of the link %s', async (url, expectedRoute) => {
  await followLink(insertTokens(url));
  expect(getQueuedRoute()).toMatchObject(insertTokens(expectedRoute));
});

it.each([
  '?token=OWN',
  '?token=OWN&type=note',
  '?token=OWN&type=constructor&params=1',
  '?token=../update&type=note&params=1',
  '?healthupdateresponseid=..',
  'https://any.example/..%2Fupdate?invite=i1',
  '?token=%zz',
])('opens no screen for the link %s', async (url) => {
  await followLink(insertTokens(url));
  expect(getQueuedRoute()).toBeUndefined();
});

it('opens the screen of the last link, even if the response for an earlier link arrives later', async () => {
  await sandbox.addFault({
    path: requestsPath,
    status: 200,
    body: [{ requesttoken: 'r1', status: 'Pending' }],
    delay: 1000,
  });
  const firstLink = followLink('?requesttoken=r1');
  await followLink(`${settings.publicSiteURL}portal/files`);
  await firstLink;
  expect(getQueuedRoute()).toMatchObject({ name: 'Tabbed/Files' });
});

it('lets the call of a pressed link ring, even if the first response about the call is lost', async () => {
  await sandbox.post(`/sessions/${ownToken}`);
  await sandbox.addFault({ path: '/api/sessions/accountactive', status: 'drop' });
  await followLink(insertTokens('?token=OWN&type=sessionstart&params=1'));
  expect(store.getState().Call.calls).toMatchObject([{ token: ownToken, _STATUS: 'ringing' }]);
});

it.each([
  ['a call with the same record', 'OWN', 'note', undefined],
  ['a call with the same record', 'OWN', 'bookingdenied', { name: 'Tabbed/Doctors', params: { opensOn: 'declined' } }],
  ['a call with the same record', 'OWN', 'loyaltypoints', pointsRoute],
  ['another call', 'OTHER', 'bookingdenied', undefined],
])(
  'during %s (%s), a link with type %s only opens a screen that may open during a call',
  async (_, callToken, type, expectedRoute) => {
    startCallWith(insertTokens(callToken));
    await followLink(insertTokens(`?token=OWN&type=${type}&params=1`));
    if (expectedRoute) expect(getQueuedRoute()).toMatchObject(expectedRoute);
    else expect(getQueuedRoute()).toBeUndefined();
  },
);

it('saves the token of the patient record for a registration while nobody is signed in, without any request', async () => {
  store.dispatch(System.SystemReset());
  await sandbox.delete('/calls');
  await followLink('?token=abc&type=note&params=1');
  expect([getQueuedRoute(), store.getState().Account.tokenForRegister]).toEqual([undefined, 'abc']);
  expect(await sandbox.getRequests('/api')).toEqual([]);
});
