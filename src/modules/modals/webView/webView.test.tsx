/*
 * Checks the web view modal from two sides. The link router is called directly with sample URLs,
 * and its outcome is read from the return value and from the calls that the mocks record. The
 * other tests open the modal's route in the app and play the part of the web page: they find the
 * iframe by its title, fire a load event or messages at it, and wait for the resulting height,
 * visibility or route.
 */
import { waitForRoute } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { sandbox } from '@test/sandbox';
import { fireEvent, screen, waitFor } from '@testing-library/react';

import { settings } from '@/core/config';
import { showAlert } from '@/platform/device/alert';
import { openLink } from '@/platform/web/links';

import { ModalKeys, ScreenName } from './constants';
import { _onShouldStartLoadWithRequest } from './linkRouter';

jest.mock('@/platform/device/alert');
jest.mock('@/platform/sharing/clipboard');
// Replaces `openLink` alone. The module's other exports stay real, so code that uses them runs as
// usual.
jest.mock('@/platform/web/links', () => ({ ...jest.requireActual('@/platform/web/links'), openLink: jest.fn() }));

it.each([
  [
    'loads in the page',
    ['https://example.org/', 'HTTP://example.org', '/next', '#top', 'about:blank', 'javascript:void 0', ''],
  ],
  [
    'opens in another app',
    ['tel:123', 'mailto:a@example.org', 'sms:1', 'paymaya://pay', 'gcash://pay', 'intent://x#Intent;end'],
  ],
  [
    'is rejected',
    [
      'blob:https://example.org/1',
      'file:///data/app',
      'content://contacts',
      'data:text/html,x',
      'httpx://a',
      'telnet://a',
    ],
  ],
])('decides which links a page may open: %s', (outcome, urls) => {
  for (const url of urls) {
    jest.clearAllMocks();
    expect(_onShouldStartLoadWithRequest({ logOnError: () => {} })({ url })).toBe(outcome === 'loads in the page');
    expect(jest.mocked(openLink).mock.calls).toEqual(outcome === 'opens in another app' ? [[url]] : []);
    expect(jest.mocked(showAlert).mock.calls).toEqual(outcome === 'is rejected' ? [['Link cannot be opened.']] : []);
  }
});

const findPage = () => screen.findByTitle<HTMLIFrameElement>('Web page');

/** The page doesn't run in this test, so the test sends the page's messages. `source` is the window that sends them. */
const postMessage = (source: unknown, message: object) =>
  fireEvent(window, new MessageEvent('message', { data: JSON.stringify(message), source: source as Window }));

it('uses the last valid height that the page has sent', async () => {
  // jsdom has no layout and reports a height of 0, so the test supplies 800. The last expectation
  // depends on this number: a page height of 900 is cut to 640, which is 80% of 800.
  jest.spyOn(document.documentElement, 'clientHeight', 'get').mockReturnValue(800);
  fireEvent.resize(window);
  openRoute(ScreenName, { url: `${settings.publicSiteURL}privacy` });
  const page = await findPage();
  const panel = page.parentElement?.parentElement;
  expect(page.getAttribute('sandbox')).not.toContain('allow-same-origin');
  expect(page).not.toBeVisible();
  // `50` and `120` pass the check in `handleMessageByDefault`. `-1` is negative and `'9'` is a
  // string, so neither changes the height, and 120 remains the last valid one.
  for (const height of [50, 120, -1, '9']) postMessage(page.contentWindow, { topic: 'rn_autoHeight', height });
  // This message has a valid height but comes from the app's own window instead of the iframe. The
  // panel must still end at 120px, not 70px.
  postMessage(window, { topic: 'rn_autoHeight', height: 70 });
  await waitFor(() => expect(panel).toHaveStyle({ height: '120px' }));
  expect(page).toBeVisible();
  postMessage(page.contentWindow, { topic: 'rn_autoHeight', height: 900 });
  await waitFor(() => expect(panel).toHaveStyle({ height: '640px' }));
});

// The route has no `__modifierKey`, so `onLoad` starts the wait for a missing height. When that
// ends, `isHeightMissing` makes the page visible although `pageHeight` is still 0.
it('shows a loaded page even if it sends no height', async () => {
  openRoute(ScreenName, { url: `${settings.publicSiteURL}privacy` });
  const page = await findPage();
  fireEvent.load(page);
  await waitFor(() => expect(page).toBeVisible());
});

it.each([
  ['has no announcement', 404],
  ['can’t be fetched', 'lost'],
] as const)('closes with an error message if the page of the doctor %s', async (_, status) => {
  // The fault must be in place before the route opens, so that the request for the announcement
  // runs into it.
  await sandbox.addFault({ path: '/api/doctor/reyes/announcement', status });
  openRoute(ScreenName, { __modifierKey: ModalKeys.ProfileAnnouncement, usertag: 'reyes' });
  const page = await findPage();
  expect(page.srcdoc).toContain('announcement_error');
  postMessage(page.contentWindow, { topic: 'announcement_error' });
  await waitForRoute('Start');
  await screen.findByText(/The announcement could not be loaded/);
});

// The last row has a valid `url` and is still expected to close, so that parameter doesn't make up
// for the unusable `usertag`.
it.each([
  [{}],
  [{ url: 'javascript:alert(1)' }],
  [{ __modifierKey: ModalKeys.ProfileAnnouncement, usertag: '..', url: 'https://example.org/' }],
])('closes immediately without a valid URL: %j', async (params) => {
  openRoute(ScreenName, params);
  await waitForRoute('Start');
});
