import { control } from '@test/control';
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

const openRoute = () => (navigationRef.isReady() ? navigationRef.getCurrentRoute() : undefined);
const shows = (name: string, params?: object) =>
  waitFor(() => expect(openRoute()).toMatchObject(params ? { name, params } : { name }));
const tray = async () => (await control.get<{ tray: unknown[] }[]>('/push')).flatMap((phone) => phone.tray);
const sendLink = (address: string) => control.post('/push/link', { address });
const pause = (time: number) => act(() => new Promise((resolve) => setTimeout(resolve, time)));

const invitation = { notification: { title: 'An invitation', body: 'from your doctor' }, data: { invitetoken: 'i1' } };

beforeEach(() => act(() => store.dispatch(ActionCreators.System.SystemReset())));

it('opens on the screen of the notification that started it, before that of a link', async () => {
  jest.mocked(getInitialLink).mockResolvedValueOnce(`${settings.publicSiteURL}portal/files`);
  await control.fault({ path: '/api/invites', delay: 1000, times: 3 });
  await control.post('/push/opening', { message: invitation });
  await signIn();
  const asked = new Set<string>();
  const stop = store.subscribe(() => {
    for (const [source, entry] of Object.entries(store.getState().Navigation.queue)) if (entry) asked.add(source);
  });
  render(<App />);
  await shows('Flow__Appointments/BookingInvite', { invitetoken: 'i1' });
  expect(store.getState().Invites.inviteData).not.toEqual({});
  await waitFor(() => expect([...asked]).toEqual(['PUSHNOTIF', 'DYNAMICLINKS']));
  stop();
  await control.delete('/faults');
});

it('shows a message that arrives, and opens its screen when it is pressed', async () => {
  await signIn();
  render(<App />);
  await shows('Tabbed/Home');
  await control.post('/push', invitation);
  await waitFor(async () => expect(await tray()).toMatchObject([{ title: 'An invitation' }]));
  await control.post('/push/press');
  await shows('Flow__Appointments/BookingInvite', { invitetoken: 'i1' });
  await waitFor(async () => expect(await tray()).toEqual([]));
});

it('shows no message once nobody is signed in', async () => {
  await signIn();
  render(<App />);
  await shows('Tabbed/Home');
  await act(() => AccountLogout('user'));
  await shows('Flow__Accounts/Login');
  await control.post('/push', invitation);
  await pause(300);
  expect(await tray()).toEqual([]);
});

it('opens the screens of links to our sites; others open and call nothing', async () => {
  await control.delete('/calls');
  const { records } = await signIn();
  const { token } = records.linked;
  render(<App />);
  await shows('Tabbed/Home');
  const { link: away } = await control.post<{ link: string }>('/links', {
    code: 'away',
    target: `${settings.filesURL}samples/photo.jpg?token=${token}`,
  });
  for (const link of [`https://elsewhere.example/?token=${token}`, `${settings.publicSiteURL}?token=../update`, away]) {
    await sendLink(link);
    await pause(400);
  }
  await shows('Tabbed/Home');
  expect(store.getState().Navigation.queue).toEqual({});
  const calls = () => control.calls('/');
  const asked = async () => (await calls()).filter(({ method, path }) => method === 'HEAD' || path.includes('update'));
  // Only the short link itself, to see where it leads.
  await waitFor(async () => expect((await asked()).map(({ host }) => host)).toEqual(['go', 'files']));

  const { link } = await control.post<{ link: string }>('/links', {
    code: 'record',
    target: `${settings.publicSiteURL}record?token=${token}`,
  });
  // A pressed link is followed also where the first question about it is lost.
  await control.fault({ host: 'go', path: '/', times: 1, status: 503 });
  await sendLink(link);
  await shows('Flow__Accounts/ClaimTokens', { token });
  expect((await calls()).filter(({ host, authorization }) => host !== 'api' && authorization)).toEqual([]);
});

it('follows the link that is pressed last, though an earlier one hangs, and one that opens a closed window', async () => {
  await signIn();
  const { unmount } = render(<App />);
  await shows('Tabbed/Home');
  const { link } = await control.post<{ link: string }>('/links', { code: 'slow', target: settings.publicSiteURL });
  await control.fault({ host: 'go', path: '/', delay: 5000 });
  await sendLink(link);
  await waitFor(async () => expect(await control.calls('/slow')).not.toEqual([]));
  await sendLink(`${settings.publicSiteURL}portal/files`);
  await shows('Tabbed/Files');

  // Android may close the window and keep the app's code.
  unmount();
  jest.mocked(getInitialLink).mockResolvedValueOnce(`${settings.publicSiteURL}portal/messages`);
  render(<App />);
  await shows('Tabbed/Messages');
});
