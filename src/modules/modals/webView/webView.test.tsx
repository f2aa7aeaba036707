import { control } from '@test/control';
import { waitForRoute } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { fireEvent, screen, waitFor } from '@testing-library/react';

import { settings } from '@/core/config';
import { showAlert } from '@/platform/device/alert';
import { openLink } from '@/platform/web/links';

import { ModalKeys, ScreenName } from './constants';
import { _onShouldStartLoadWithRequest } from './linkRouter';

jest.mock('@/platform/device/alert');
jest.mock('@/platform/sharing/clipboard');
jest.mock('@/platform/web/links', () => ({ ...jest.requireActual('@/platform/web/links'), openLink: jest.fn() }));

it.each([
  ['loads', ['https://example.org/', 'HTTP://example.org', '/next', '#top', 'about:blank', 'javascript:void 0', '']],
  ['hands over', ['tel:123', 'mailto:a@example.org', 'sms:1', 'paymaya://pay', 'gcash://pay', 'intent://x#Intent;end']],
  [
    'refuses',
    [
      'blob:https://example.org/1',
      'file:///data/app',
      'content://contacts',
      'data:text/html,x',
      'httpx://a',
      'telnet://a',
    ],
  ],
])('%s what it should', (outcome, addresses) => {
  for (const url of addresses) {
    jest.clearAllMocks();
    expect(_onShouldStartLoadWithRequest({ logOnError: () => {} })({ url })).toBe(outcome === 'loads');
    expect(jest.mocked(openLink).mock.calls).toEqual(outcome === 'hands over' ? [[url]] : []);
    expect(jest.mocked(showAlert).mock.calls).toEqual(outcome === 'refuses' ? [['Link cannot be opened.']] : []);
  }
});

const findPage = () => screen.findByTitle<HTMLIFrameElement>('Web page');

/** A page doesn't run here, so the test posts what it would post. */
const post = (source: unknown, message: object) =>
  fireEvent(window, new MessageEvent('message', { data: JSON.stringify(message), source: source as Window }));

it('takes the last sound height that its own page tells', async () => {
  jest.spyOn(document.documentElement, 'clientHeight', 'get').mockReturnValue(800);
  fireEvent.resize(window);
  openRoute(ScreenName, { url: `${settings.publicSiteURL}privacy` });
  const page = await findPage();
  const box = page.parentElement?.parentElement;
  expect(page.getAttribute('sandbox')).not.toContain('allow-same-origin');
  expect(page).not.toBeVisible();
  for (const height of [50, 120, -1, '9']) post(page.contentWindow, { topic: 'rn_autoHeight', height });
  post(window, { topic: 'rn_autoHeight', height: 70 });
  await waitFor(() => expect(box).toHaveStyle({ height: '120px' }));
  expect(page).toBeVisible();
  post(page.contentWindow, { topic: 'rn_autoHeight', height: 900 });
  await waitFor(() => expect(box).toHaveStyle({ height: '640px' }));
});

it('shows a page that has loaded but tells no height', async () => {
  openRoute(ScreenName, { url: `${settings.publicSiteURL}privacy` });
  const page = await findPage();
  fireEvent.load(page);
  await waitFor(() => expect(page).toBeVisible());
});

it.each([
  ['holds no announcement', 404],
  ['is lost', 'lost'],
] as const)('closes with a word when a doctor’s page %s', async (_, status) => {
  await control.fault({ path: '/api/doctor/reyes/announcement', status });
  openRoute(ScreenName, { __modifierKey: ModalKeys.ProfileAnnouncement, usertag: 'reyes' });
  const page = await findPage();
  expect(page.srcdoc).toContain('announcement_error');
  post(page.contentWindow, { topic: 'announcement_error' });
  await waitForRoute('Start');
  await screen.findByText(/The announcement could not be loaded/);
});

it.each([
  [{}],
  [{ url: 'javascript:alert(1)' }],
  [{ __modifierKey: ModalKeys.ProfileAnnouncement, usertag: '..', url: 'https://example.org/' }],
])('closes at once for %j', async (params) => {
  openRoute(ScreenName, params);
  await waitForRoute('Start');
});
