import { render, waitFor } from '@testing-library/react';

import { navigationRef } from '@/core/navigation/references';
import { App } from '@/shell/App';

import { navigateTo } from './openScreen';

/**
 * Starts the whole app. To start it signed in, call `await signIn()` first. To test a single screen, use `openRoute`.
 */
export async function openApp() {
  render(<App />);
  await waitFor(() => expect(navigationRef.isReady()).toBe(true));
}

export async function goTo(name: string, params?: object) {
  navigateTo(name, params);
  await waitForRoute(name);
}

/** Waits until a screen with these params is focused. The screen can also have other params. */
export const waitForRoute = (name: string, params: object = {}) =>
  waitFor(() => {
    const route = navigationRef.isReady() ? navigationRef.getCurrentRoute() : undefined;
    expect({ name: route?.name, params: { ...route?.params } }).toMatchObject({ name, params });
  });
