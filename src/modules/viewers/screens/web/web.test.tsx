import { control } from '@test/control';
import { waitForRoute } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { navigateTo, openRouteNames } from '@test/openScreen';
import { press } from '@test/press';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';

import { WebviewState } from '@/core/navigation/queue';
import { navigationRef } from '@/core/navigation/references';
import { copyText } from '@/platform/sharing/clipboard';

import { ScreenNames } from '../../routeNames';

jest.mock('@/platform/sharing/clipboard');

const url = 'https://pay.example.org/bill?invoice=secret';
const pass = (milliseconds: number) => act(() => jest.advanceTimersByTimeAsync(milliseconds));

describe('a page in the browser’s tab', () => {
  const tab = { closed: false, location: { href: '' } };
  const openTab = jest.spyOn(window, 'open');
  beforeEach(() => {
    jest.useFakeTimers();
    tab.closed = false;
    openTab.mockReset().mockReturnValue(tab as Window);
  });
  afterEach(() => jest.useRealTimers());

  it('opens after two seconds, and leads back to the named screen as it was', async () => {
    openRoute('Modal__NoInternet', { heading: 'Kept' });
    navigateTo('Modal__AppTrackingInfo');
    navigateTo(ScreenNames.WebViewScreen, { url, backTo: 'Modal__NoInternet' });
    await pass(1999);
    expect(openTab).not.toHaveBeenCalled();
    await pass(1);
    expect([tab.location.href, WebviewState.isActive]).toEqual([url, true]);
    tab.closed = true;
    await pass(300);
    expect(openRouteNames()).toEqual(['Start', 'Modal__NoInternet']);
    expect([navigationRef.getCurrentRoute()?.params, WebviewState.isActive]).toEqual([{ heading: 'Kept' }, false]);
  });

  it('closes no screen that the page’s link has opened', async () => {
    openRoute(ScreenNames.WebViewScreen, { url });
    await pass(2000);
    navigateTo('Modal__NoInternet');
    tab.closed = true;
    await pass(300);
    expect(openRouteNames()?.at(-1)).toBe('Modal__NoInternet');
    act(() => navigationRef.goBack());
    expect(openRouteNames()).toEqual(['Start']);
  });

  it('is shown inside the app where no tab opens', async () => {
    openTab.mockReturnValue(null);
    openRoute(ScreenNames.WebViewScreen, { url, title: 'Payment' });
    await pass(2000);
    expect(openRouteNames()).toEqual(['Start', ScreenNames.OldWebview]);
    expect(screen.getByTitle('Payment')).toHaveAttribute('src', url);
  });
});

it('counts a payment without the query of its address', async () => {
  openRoute(ScreenNames.WebViewScreen, { url, isPayment: true });
  const counted = async () => JSON.stringify(await control.get('/insight'));
  await waitFor(async () => expect(await counted()).toMatch(/payment_attempt.*pay.example.org\/bill/));
  expect(await counted()).not.toContain('secret');
});

it.each([ScreenNames.WebViewScreen, ScreenNames.OldWebview])('%s opens nothing but web pages', async (name) => {
  openRoute(name, { url: 'javascript:alert(1)' });
  await waitForRoute('Start');
});

it('copies the address of a page inside the app, and closes when that page alone asks for it', async () => {
  openRoute(ScreenNames.OldWebview, { url });
  await press('Actions');
  await press('Copy URL');
  expect(copyText).toHaveBeenCalledWith(url);

  const askToClose = (source: Window | null) =>
    fireEvent(window, new MessageEvent('message', { data: 'rn_exitWindow', source }));
  askToClose(window);
  fireEvent.keyUp(document.body, { key: 'Escape' });
  expect(openRouteNames()).toHaveLength(2);
  askToClose(screen.getByTitle<HTMLIFrameElement>('Previewing Page').contentWindow);
  await waitForRoute('Start');
});
