import { act, render, screen, waitFor } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';

import { navigationRef } from '@/core/navigation/references';
import { App } from '@/shell/App';

declare const isNetworkBusy: () => boolean;

/** The timeout for `findBy…` and `waitFor`, because a screen can take this long on a busy machine. */
export const longTimeout = { timeout: 40_000 };

export const wait = (milliseconds: number) =>
  act(() => new Promise<void>((resolve) => setTimeout(resolve, milliseconds)));

export async function openApp() {
  await render(<App />);
  await waitFor(() => expect(navigationRef.isReady()).toBe(true), longTimeout);
}

/** Waits until the app has sent no request for 180 milliseconds. */
export async function waitUntilIdle() {
  let idleChecks = 0;
  while (idleChecks < 4) {
    await wait(45);
    idleChecks = isNetworkBusy() ? 0 : idleChecks + 1;
  }
}

const phoneStyleAttributes = require('react-native/Libraries/Components/View/ReactNativeStyleAttributes').default;
const browserOnlyValuePattern = /\d(px|r?em|v[hw])\b|calc\(|-content$|^(fixed|sticky|grid|block|inline.*)$/;

function isBrowserOnlyStyle([name, value]: [string, unknown]) {
  if (value == null) return false;
  const phoneAttribute = phoneStyleAttributes[name];
  if (!phoneAttribute) return true;
  // React Native converts some values, such as colors, and returns null for browser-only ones.
  if (phoneAttribute.process) return phoneAttribute.process(value) == null;
  // React Native doesn't check other values, so look for typical values of browsers.
  return browserOnlyValuePattern.test(`${value}`);
}

/** Fails if the app renders HTML elements, or styles that only work in a browser. */
export function expectNoBrowserOnlyContent() {
  const elements = screen.container.queryAll(() => true);
  const htmlElements = elements.map(({ type }) => type).filter((type) => /^[a-z]/.test(type));
  const styles = elements.flatMap(({ props }) => Object.entries(StyleSheet.flatten(props.style) ?? {}));
  const browserOnlyStyles = styles.filter(isBrowserOnlyStyle);
  expect({ htmlElements, browserOnlyStyles }).toEqual({ htmlElements: [], browserOnlyStyles: [] });
}
