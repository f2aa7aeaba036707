import { act, render, screen, waitFor } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';

import { navigationRef } from '@/core/navigation/references';
import { App } from '@/shell/App';

declare const isNetworkBusy: () => boolean;

export const longTimeout = { timeout: 40_000 };

export async function openApp() {
  await render(<App />);
  await waitFor(() => expect(navigationRef.isReady()).toBe(true), longTimeout);
}

/** Waits until nothing has been asked for longer than a screen takes to show its content. */
export async function waitUntilIdle() {
  for (let calm = 0; calm < 4; calm = isNetworkBusy() ? 0 : calm + 1) {
    await act(() => new Promise<void>((go) => setTimeout(go, 45)));
  }
}

const knownStyles = require('react-native/Libraries/Components/View/ReactNativeStyleAttributes').default;
const cssOnly = /\d(px|r?em|v[hw])\b|calc\(|-content$|^(fixed|sticky|grid|block|inline.*)$/;

function isDropped([name, value]: [string, unknown]) {
  if (value == null) return false;
  const known = knownStyles[name];
  if (!known) return true;
  return known.process ? known.process(value) == null : cssOnly.test(`${value}`);
}

/** What is drawn now although only a browser knows it. */
export function browserOnly() {
  const drawn = screen.container.queryAll(() => true);
  return {
    elements: drawn.map(({ type }) => type).filter((type) => /^[a-z]/.test(type)),
    styles: drawn.flatMap(({ props }) => Object.entries(StyleSheet.flatten(props.style) ?? {})).filter(isDropped),
  };
}
