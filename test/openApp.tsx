import { render, waitFor } from '@testing-library/react';

import { navigationRef } from '@/core/navigation/references';
import { App } from '@/shell/App';

import { navigateTo } from './openScreen';

/**
 * Starts the whole app, for tests of more than one screen. To start it signed in, call `await signIn()` first. To test
 * a single screen, use `openRoute`.
 */
export async function openApp() {
  render(<App />);
  await waitFor(() => expect(navigationRef.isReady()).toBe(true));
}

/** Unlike `navigateTo`, also waits until the new screen is focused. */
export async function goTo(name: string, params?: object) {
  navigateTo(name, params);
  await waitForRoute(name);
}

/** Waits until a screen is focused. Its params must contain the given ones. */
export const waitForRoute = (name: string, params: object = {}) =>
  waitFor(() => {
    const route = navigationRef.isReady() ? navigationRef.getCurrentRoute() : undefined;
    expect({ name: route?.name, params: { ...route?.params } }).toMatchObject({ name, params });
  });
