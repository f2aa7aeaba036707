import { consultNow } from '@test/consultNow';
import { openApp, waitForRoute } from '@test/openApp';
import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';
import { act, cleanup, screen, waitFor } from '@testing-library/react';

import { settings } from '@/core/config';
import { ActionCreators } from '@/core/store/ActionCreators';
import { store } from '@/core/store/store';

jest.mock('@/platform/call/sound');

const accountPath = '/api/patient/account';
const activeSessionsPath = '/api/sessions/accountactive';
const doctorAndPatientPath = '/api/details';

const oneHourMs = 3_600_000;
/** If a notification can open a screen, the screen is open after this time. */
const screenOpenTimeMs = 1000;

const failNextRequest = (path: string) => sandbox.addFault({ path, status: 500 });
const disconnectSocket = () => sandbox.post('/socket/cut');
const reconnectSocket = () => sandbox.delete('/socket/cut');

async function openConnectedApp(token: string) {
  await openApp();
  await waitForRoute('Tabbed/Home');
  await waitFor(async () => expect(await sandbox.get('/socket/joined')).toContain(token));
}

/** Returns the data of the call's notification. */
async function startCall(token: string) {
  const { channelid } = await sandbox.post<{ channelid: string }>(`/sessions/${token}`);
  return { type: 'sessionstart', token, channelid };
}

afterEach(async () => {
  cleanup();
  act(() => void store.dispatch(ActionCreators.System.SystemReset()));
  await reconnectSocket();
  await sandbox.delete('/faults');
  await sandbox.post('/clock', { set: new Date().toISOString() });
});

type Scenario = { situation: string; run: (token: string) => Promise<unknown> };

const scenarios: Scenario[] = [
  {
    situation: 'the app was closed, and the first request for active sessions fails',
    async run(token) {
      await startCall(token);
      await failNextRequest(activeSessionsPath);
      await openApp();
    },
  },
  {
    situation: 'the app is still starting',
    async run(token) {
      await openApp();
      await startCall(token);
    },
  },
  {
    situation: 'the first request for the account fails',
    async run(token) {
      await failNextRequest(accountPath);
      await openApp();
      await startCall(token);
    },
  },
  {
    situation: 'the names of doctor and patient cannot be fetched',
    async run(token) {
      await sandbox.addFault({ path: doctorAndPatientPath, status: 500, times: 100 });
      await openApp();
      await startCall(token);
    },
  },
  {
    situation: 'the socket was disconnected, and the next request for active sessions fails',
    async run(token) {
      await openConnectedApp(token);
      await disconnectSocket();
      await startCall(token);
      await failNextRequest(activeSessionsPath);
      await reconnectSocket();
    },
  },
  {
    situation: 'the socket cannot connect',
    async run(token) {
      await openConnectedApp(token);
      await disconnectSocket();
      await waitFor(() => expect(store.getState().Connection.hasInternet).toBe(false));
      await startCall(token);
    },
  },
  {
    situation: 'the socket is disconnected, and the first request after a press on the notification fails',
    async run(token) {
      await openConnectedApp(token);
      await disconnectSocket();
      const notificationData = await startCall(token);
      await failNextRequest(activeSessionsPath);
      await sandbox.post('/push', { opened: true, data: notificationData });
    },
  },
  {
    situation: 'the socket is disconnected, and the request for the account fails after a press on a link',
    async run(token) {
      await openConnectedApp(token);
      await disconnectSocket();
      const { type, channelid } = await startCall(token);
      await failNextRequest(accountPath);
      const url = `${settings.publicSiteURL}?token=${token}&type=${type}&params=${channelid}`;
      await sandbox.post('/push/link', { address: url });
    },
  },
  {
    situation: 'the phone’s clock is wrong by an hour',
    async run(token) {
      await sandbox.post('/clock', { move: oneHourMs });
      await startCall(token);
      await openApp();
    },
  },
  {
    situation: 'the patient presses a notification for another screen',
    async run(token) {
      await openConnectedApp(token);
      await startCall(token);
      await screen.findByText('is calling...');
      await sandbox.post('/push', { opened: true, data: { type: 'vx-loyalty-pending-points', token } });
      await waitFor(() => expect(store.getState().Navigation.queue).toHaveProperty('PUSHNOTIF'));
      await act(() => new Promise((resolve) => setTimeout(resolve, screenOpenTimeMs)));
    },
  },
];

it.each(scenarios)('shows a ringing call although $situation', async ({ run }) => {
  const { accesstoken, records } = await sandbox.createAccount();
  const { token } = records.own;
  store.dispatch(ActionCreators.Account.updateAccessToken(accesstoken));
  await run(token);
  await waitForRoute('Flow__Calls/IncomingCall', { selectedToken: token });
  await screen.findByText('is calling...');
});

it('shows a ringing call for a new patient although the account’s details contain the new record late', async () => {
  await signIn();
  await openApp();
  await waitForRoute('Tabbed/Home');
  const bookingId = await consultNow();
  await sandbox.post(`/payments/bill-${bookingId}/pay`);
  await sandbox.post('/accounts/late');
  const { session } = await sandbox.post<{ session: [{ token: string }] }>(`/ondemand/${bookingId}/accept`);
  await sandbox.post(`/sessions/${session[0].token}`);
  await screen.findByText('is calling...');
});
