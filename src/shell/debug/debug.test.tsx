import { setFlags } from '@test/flags';
import { openApp, waitForRoute } from '@test/openApp';
import { openScreen } from '@test/openScreen';
import { press } from '@test/press';
import { signIn } from '@test/signIn';
import { act, screen } from '@testing-library/react';

import { State_FeatureFlags } from '@/core/flags/featureFlags';
import { logEvent } from '@/core/logging/logging';
import { store } from '@/core/store/store';
import { modalRoutes } from '@/modules/modals/routes';

import { debugRoutes } from './routes';

it('lists the analytics events, newest first, while tracking is enabled', async () => {
  const sendEvent = (name: string) => act(() => logEvent(name)({ origin: 'a test' }));
  const getListedNames = () => screen.queryAllByText(/^event_/).map(({ textContent }) => textContent);
  openScreen([...(debugRoutes.signedIn ?? []), ...(modalRoutes.modals ?? [])], 'Flow__Debug/LogEvents');

  sendEvent('event_0');
  await press('Enable Tracking');
  expect(screen.getByText('Logged Events will appear here')).toBeVisible();
  expect(screen.getByRole('button', { name: 'Reset' })).toBeDisabled();
  sendEvent('event_1');
  sendEvent('event_2');
  expect(getListedNames()).toEqual(['event_2', 'event_1']);
  expect(screen.getAllByText('origin: a test')).toHaveLength(2);

  await press('Reset');
  expect(getListedNames()).toEqual([]);
  sendEvent('event_3');
  expect(getListedNames()).toEqual(['event_3']);

  await press('Disable Tracking');
  await press('Yes, Disable');
  await press('Enable Tracking');
  expect(getListedNames()).toEqual([]);
});

it('shows the button of the debug menu if the feature flags enable it, until debug mode is disabled', async () => {
  const config = { showSecButton: true, fetchAccountOnForeground: true, allowBookingBypass: false };
  setFlags({ app_vxconfig: config });
  await signIn();
  await openApp();
  await press('Debug menu');
  await press('Allow booking bypass');
  expect(store.getState().Debug.toggleSettings).toEqual({ allowBookingBypass: true });
  await press('Block booking bypass');
  expect(store.getState().Debug.toggleSettings).toEqual({ allowBookingBypass: false });

  await press('Disable Debug');
  await press('Yes, Disable');
  await waitForRoute('Tabbed/Home');
  expect(await screen.findByText('Debug mode has been successfully toggled off!')).toBeVisible();
  expect(screen.queryByRole('button', { name: 'Debug menu' })).toBeNull();
  expect(State_FeatureFlags.app_vxconfig).toEqual({ ...config, showSecButton: false });
  expect(store.getState().Debug.debugFeatures.LogEvents).toEqual({ enabled: false, events: [] });
});
