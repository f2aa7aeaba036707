/*
 * Runs both web page screens inside the app's real navigation and checks which routes are open
 * afterwards. The tests of the browser tab replace `window.open` and move a fake clock, so that
 * the delay and the closing of the tab happen at exact moments. The tests after them use real
 * timers and wait for the log or the route to change.
 */
import { waitForRoute } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { getOpenRouteNames, navigateTo } from '@test/openScreen';
import { press } from '@test/press';
import { sandbox } from '@test/sandbox';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';

import { WebviewState } from '@/core/navigation/queue';
import { navigationRef } from '@/core/navigation/references';
import { copyText } from '@/platform/sharing/clipboard';

import { ScreenNames } from '../../routeNames';

jest.mock('@/platform/sharing/clipboard');

const url = 'https://pay.example.org/bill?invoice=secret';
/**
 * The async variant lets promises settle between timers, which the awaits in the screen's timer
 * callback need. `act` applies the resulting state updates before the test goes on.
 */
const advanceTime = (milliseconds: number) => act(() => jest.advanceTimersByTimeAsync(milliseconds));

describe('a page in a browser tab', () => {
  // Plays the tab that `window.open` returns. A test sets `closed` to true to act as a patient who
  // closes the tab.
  const browserTab = { closed: false, location: { href: '' } };
  const openWindow = jest.spyOn(window, 'open');
  beforeEach(() => {
    jest.useFakeTimers();
    browserTab.closed = false;
    // The reset forgets earlier calls and return values, such as the null that one test below
    // sets.
    openWindow.mockReset().mockReturnValue(browserTab as Window);
  });
  afterEach(() => jest.useRealTimers());

  it('opens after two seconds, and returns to the screen `backTo` without changing its params', async () => {
    openRoute('Modal__NoInternet', { heading: 'Kept' });
    // Puts a screen between `backTo` and the web page, so that leaving has to remove two screens:
    // Start, NoInternet, AppTrackingInfo, WebView becomes Start, NoInternet.
    navigateTo('Modal__AppTrackingInfo');
    navigateTo(ScreenNames.WebViewScreen, { url, backTo: 'Modal__NoInternet' });
    await advanceTime(1999);
    expect(openWindow).not.toHaveBeenCalled();
    await advanceTime(1);
    expect(browserTab.location.href).toBe(url);
    expect(WebviewState.isActive).toBe(true);
    browserTab.closed = true;
    await advanceTime(300);
    expect(getOpenRouteNames()).toEqual(['Start', 'Modal__NoInternet']);
    expect(navigationRef.getCurrentRoute()?.params).toEqual({ heading: 'Kept' });
    expect(WebviewState.isActive).toBe(false);
  });

  it('does not close a screen that a link in the page has opened', async () => {
    openRoute(ScreenNames.WebViewScreen, { url });
    await advanceTime(2000);
    // The web page screen loses focus here, so the closed tab doesn't make it leave yet. It leaves
    // once `goBack` gives it focus again, which is why only Start remains.
    navigateTo('Modal__NoInternet');
    browserTab.closed = true;
    await advanceTime(300);
    expect(getOpenRouteNames()?.at(-1)).toBe('Modal__NoInternet');
    act(() => navigationRef.goBack());
    expect(getOpenRouteNames()).toEqual(['Start']);
  });

  it('opens inside the app if the browser does not open a tab', async () => {
    openWindow.mockReturnValue(null);
    openRoute(ScreenNames.WebViewScreen, { url, title: 'Payment' });
    await advanceTime(2000);
    // The viewer inside the app replaces the first screen, so going back from it can't open the
    // tab again.
    expect(getOpenRouteNames()).toEqual(['Start', ScreenNames.OldWebview]);
    expect(screen.getByTitle('Payment')).toHaveAttribute('src', url);
  });
});

it('logs a payment without the query of its URL', async () => {
  openRoute(ScreenNames.WebViewScreen, { url, isPayment: true });
  const getLoggedEvents = async () => JSON.stringify(await sandbox.get('/insight'));
  await waitFor(async () => expect(await getLoggedEvents()).toMatch(/payment_attempt.*pay.example.org\/bill/));
  expect(await getLoggedEvents()).not.toContain('secret');
});

it.each([ScreenNames.WebViewScreen, ScreenNames.OldWebview])('%s closes if the URL is not a web page', async (name) => {
  openRoute(name, { url: 'javascript:alert(1)' });
  await waitForRoute('Start');
});

it('copies the URL of a page inside the app, and closes only if that page requests it', async () => {
  openRoute(ScreenNames.OldWebview, { url });
  await press('Actions');
  await press('Copy URL');
  expect(copyText).toHaveBeenCalledWith(url);

  const sendExitMessage = (source: Window | null) =>
    fireEvent(window, new MessageEvent('message', { data: 'rn_exitWindow', source }));
  // A message from the app's own window and the Escape key must both leave the two routes open.
  // Only the message whose source is the page's frame closes the screen.
  sendExitMessage(window);
  fireEvent.keyUp(document.body, { key: 'Escape' });
  expect(getOpenRouteNames()).toHaveLength(2);
  sendExitMessage(screen.getByTitle<HTMLIFrameElement>('Previewing Page').contentWindow);
  await waitForRoute('Start');
});
