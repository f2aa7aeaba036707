import { render, waitFor } from '@testing-library/react';

import { navigationRef } from '@/core/navigation/references';
import { App } from '@/shell/App';

import { navigateTo } from './openScreen';

/** Starts the whole app, for tests of what happens around a screen. With an account it needs `await signIn()` first. */
export async function openApp() {
  render(<App />);
  await waitFor(() => expect(navigationRef.isReady()).toBe(true));
}

/** Goes on to a screen as another one would. */
export async function goTo(name: string, params?: object) {
  navigateTo(name, params);
  await waitForRoute(name);
}

/** Waits for a screen to be in front, with these among its parameters. */
export const waitForRoute = (name: string, params: object = {}) =>
  waitFor(() => {
    const route = navigationRef.isReady() ? navigationRef.getCurrentRoute() : undefined;
    expect({ name: route?.name, params: { ...route?.params } }).toMatchObject({ name, params });
  });
