import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';
import { act, render, waitFor } from '@testing-library/react';

import { settings } from '@/core/config';
import { navigationRef } from '@/core/navigation/references';
import { ActionCreators } from '@/core/store/ActionCreators';
import { store } from '@/core/store/store';
import { AccountLogout } from '@/modules/accounts/signOut';
import { getInitialLink } from '@/platform/web/links';

import { App } from './App';

jest.mock('@/platform/web/links', () => ({
  ...jest.requireActual('@/platform/web/links'),
  getInitialLink: jest.fn(async () => null),
}));

const getCurrentRoute = () => (navigationRef.isReady() ? navigationRef.getCurrentRoute() : undefined);
const waitForScreen = (name: string, params?: object) =>
  waitFor(() => expect(getCurrentRoute()).toMatchObject(params ? { name, params } : { name }));
async function getShownNotifications() {
  const phones = await sandbox.get<{ tray: unknown[] }[]>('/push');
  return phones.flatMap(({ tray }) => tray);
}
const sendLink = (url: string) => sandbox.post('/push/link', { address: url });
const wait = (milliseconds: number) => act(() => new Promise((resolve) => setTimeout(resolve, milliseconds)));

const invitation = { notification: { title: 'An invitation', body: 'from your doctor' }, data: { invitetoken: 'i1' } };

beforeEach(() => act(() => store.dispatch(ActionCreators.System.SystemReset())));

it('opens the screen of the notification that started the app before the screen of a link', async () => {
  jest.mocked(getInitialLink).mockResolvedValueOnce(`${settings.publicSiteURL}portal/files`);
  await sandbox.addFault({ path: '/api/invites', delay: 1000, times: 3 });
  await sandbox.post('/push/opening', { message: invitation });
  await signIn();
  const queuedSources = new Set<string>();
  const unsubscribe = store.subscribe(() => {
    for (const [source, route] of Object.entries(store.getState().Navigation.queue)) {
      if (route) queuedSources.add(source);
    }
  });
  render(<App />);
  await waitForScreen('Flow__Appointments/BookingInvite', { invitetoken: 'i1' });
  expect(store.getState().Invites.inviteData).not.toEqual({});
  await waitFor(() => expect([...queuedSources]).toEqual(['PUSHNOTIF', 'DYNAMICLINKS']));
  unsubscribe();
  await sandbox.delete('/faults');
});

it('shows a push message as a notification, and opens its screen after a press', async () => {
  await signIn();
  render(<App />);
  await waitForScreen('Tabbed/Home');
  await sandbox.post('/push', invitation);
  await waitFor(async () => expect(await getShownNotifications()).toMatchObject([{ title: 'An invitation' }]));
  await sandbox.post('/push/press');
  await waitForScreen('Flow__Appointments/BookingInvite', { invitetoken: 'i1' });
  await waitFor(async () => expect(await getShownNotifications()).toEqual([]));
});

it('shows no notifications after a sign-out', async () => {
  await signIn();
  render(<App />);
  await waitForScreen('Tabbed/Home');
  await act(() => AccountLogout('user'));
  await waitForScreen('Flow__Accounts/Login');
  await sandbox.post('/push', invitation);
  await wait(300);
  expect(await getShownNotifications()).toEqual([]);
});

it('follows links to our websites, and sends no requests for other links', async () => {
  await sandbox.delete('/calls');
  const { records } = await signIn();
  const { token } = records.linked;
  render(<App />);
  await waitForScreen('Tabbed/Home');
  const { link: redirectToOtherSite } = await sandbox.post<{ link: string }>('/links', {
    code: 'away',
    target: `${settings.filesURL}samples/photo.jpg?token=${token}`,
  });
  const unsupportedURLs = [
    `https://elsewhere.example/?token=${token}`,
    `${settings.publicSiteURL}?token=../update`,
    redirectToOtherSite,
  ];
  for (const url of unsupportedURLs) {
    await sendLink(url);
    await wait(400);
  }
  await waitForScreen('Tabbed/Home');
  expect(store.getState().Navigation.queue).toEqual({});
  const getCalls = () => sandbox.getRequests('/');
  const getLinkCalls = async () =>
    (await getCalls()).filter(({ method, path }) => method === 'HEAD' || path.includes('update'));
  // The app only requests the short link, to find out to which URL it redirects.
  await waitFor(async () => expect((await getLinkCalls()).map(({ host }) => host)).toEqual(['go', 'files']));

  const { link } = await sandbox.post<{ link: string }>('/links', {
    code: 'record',
    target: `${settings.publicSiteURL}record?token=${token}`,
  });
  // The app retries the request for the short link.
  await sandbox.addFault({ host: 'go', path: '/', times: 1, status: 503 });
  await sendLink(link);
  await waitForScreen('Flow__Accounts/ClaimTokens', { token });
  const callsWithCredentials = (await getCalls()).filter(({ host, authorization }) => host !== 'api' && authorization);
  expect(callsWithCredentials).toEqual([]);
});

it('follows the latest link while an earlier one is loading, and a link that opens the app’s window again', async () => {
  await signIn();
  const { unmount } = render(<App />);
  await waitForScreen('Tabbed/Home');
  const { link } = await sandbox.post<{ link: string }>('/links', { code: 'slow', target: settings.publicSiteURL });
  await sandbox.addFault({ host: 'go', path: '/', delay: 5000 });
  await sendLink(link);
  await waitFor(async () => expect(await sandbox.getRequests('/slow')).not.toEqual([]));
  await sendLink(`${settings.publicSiteURL}portal/files`);
  await waitForScreen('Tabbed/Files');

  // Android can close the app's window but keep its code running.
  unmount();
  jest.mocked(getInitialLink).mockResolvedValueOnce(`${settings.publicSiteURL}portal/messages`);
  render(<App />);
  await waitForScreen('Tabbed/Messages');
});
