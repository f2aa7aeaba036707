import { consultNow } from '@test/consultNow';
import { control } from '@test/control';
import { openApp, waitForRoute } from '@test/openApp';
import { signIn } from '@test/signIn';
import { act, cleanup, screen, waitFor } from '@testing-library/react';

import { settings } from '@/core/config';
import { ActionCreators } from '@/core/store/ActionCreators';
import { store } from '@/core/store/store';

jest.mock('@/platform/call/sound');

type Phone = {
  token: string;
  /** The doctor calls; the result is what a notification of it names. */
  ring(): Promise<{ type: string; token: string; channelid: string }>;
  /** The next read under the path fails. */
  lose(path: string, times?: number): Promise<unknown>;
};

/** Home stands, and the live connection tells of this patient's calls. */
async function useApp({ token }: Phone) {
  await openApp();
  await waitForRoute('Tabbed/Home');
  await waitFor(async () => expect(await control.get('/socket/joined')).toContain(token));
}

const hour = 3_600_000;

afterEach(async () => {
  cleanup();
  act(() => void store.dispatch(ActionCreators.System.SystemReset()));
  await control.delete('/socket/cut');
  await control.delete('/faults');
  await control.post('/clock', { set: new Date().toISOString() });
});

it.each<[string, (phone: Phone) => Promise<unknown>]>([
  [
    'the app is closed, and the list of calls fails at its start',
    async ({ ring, lose }) => {
      await ring();
      await lose('/api/sessions/accountactive');
      await openApp();
    },
  ],
  [
    'the app is just starting',
    async ({ ring }) => {
      await openApp();
      await ring();
    },
  ],
  [
    'the patient has just signed in, and the account’s details fail',
    async ({ ring, lose }) => {
      await lose('/api/patient/account');
      await openApp();
      await ring();
    },
  ],
  [
    'nothing comes of doctor and patient',
    async ({ ring, lose }) => {
      await lose('/api/details', 100);
      await openApp();
      await ring();
    },
  ],
  [
    'the phone is cut off, and the list of calls fails after it',
    async (phone) => {
      await useApp(phone);
      await control.post('/socket/cut');
      await phone.ring();
      await phone.lose('/api/sessions/accountactive');
      await control.delete('/socket/cut');
    },
  ],
  [
    'the live connection is refused',
    async (phone) => {
      await useApp(phone);
      await control.post('/socket/cut');
      await waitFor(() => expect(store.getState().Connection.hasInternet).toBe(false));
      await phone.ring();
    },
  ],
  [
    'the phone is cut off, and the read after a press on the notification fails',
    async (phone) => {
      await useApp(phone);
      await control.post('/socket/cut');
      const data = await phone.ring();
      await phone.lose('/api/sessions/accountactive');
      await control.post('/push', { opened: true, data });
    },
  ],
  [
    'the phone is cut off, and the account’s details fail after a press on a link to it',
    async (phone) => {
      await useApp(phone);
      await control.post('/socket/cut');
      const { type, token, channelid } = await phone.ring();
      await phone.lose('/api/patient/account');
      await control.post('/push/link', {
        address: `${settings.publicSiteURL}?token=${token}&type=${type}&params=${channelid}`,
      });
    },
  ],
  [
    'the phone’s clock is off by an hour',
    async ({ ring }) => {
      await control.post('/clock', { move: hour });
      await ring();
      await openApp();
    },
  ],
  [
    'a notification opens something else',
    async (phone) => {
      await useApp(phone);
      await phone.ring();
      await screen.findByText('is calling...');
      await control.post('/push', { opened: true, data: { type: 'vx-loyalty-pending-points', token: phone.token } });
      await waitFor(() => expect(store.getState().Navigation.queue).toHaveProperty('PUSHNOTIF'));
      // It opens within this time, if it does.
      await act(() => new Promise((resolve) => setTimeout(resolve, 1000)));
    },
  ],
])('a doctor’s call rings although %s', async (_, enter) => {
  const { accesstoken, records } = await control.newAccount();
  const { token } = records.own;
  store.dispatch(ActionCreators.Account.updateAccessToken(accesstoken));
  await enter({
    token,
    ring: async () => ({
      type: 'sessionstart',
      token,
      ...(await control.post<{ channelid: string }>(`/sessions/${token}`)),
    }),
    lose: (path, times) => control.fault({ path, status: 500, times }),
  });
  await waitForRoute('Flow__Calls/IncomingCall', { selectedToken: token });
  await screen.findByText('is calling...');
});

it('a doctor’s call rings for a new patient although the account names her record late', async () => {
  await signIn();
  await openApp();
  await waitForRoute('Tabbed/Home');
  const id = await consultNow();
  await control.post(`/payments/bill-${id}/pay`);
  await control.post('/accounts/late');
  const { session } = await control.post<{ session: [{ token: string }] }>(`/ondemand/${id}/accept`);
  await control.post(`/sessions/${session[0].token}`);
  await screen.findByText('is calling...');
});
