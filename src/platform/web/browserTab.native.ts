import {
  dismissBrowser,
  getCustomTabsSupportingBrowsersAsync,
  openBrowserAsync,
  WebBrowserPresentationStyle,
} from 'expo-web-browser';
import { AppState, Linking, Platform } from 'react-native';

import { appURL } from './appURL';
import { BrowserTabUnavailable } from './BrowserTabUnavailable';

const browserOptions = {
  dismissButtonStyle: 'cancel',
  readerMode: false,
  presentationStyle: WebBrowserPresentationStyle.FULL_SCREEN,
  // Hides the URL bar while the user scrolls.
  enableBarCollapsing: Platform.OS === 'android',
  showInRecents: true,
  showTitle: true,
  enableDefaultShareMenuItem: true,
} as const;

/** Opens a page over the app. Resolves when the user has closed the page, or when `closeBrowserTab` is called. */
export async function openBrowserTab(url: string): Promise<void> {
  if (Platform.OS === 'android' && !(await hasTabBrowser())) {
    throw new BrowserTabUnavailable('No browser of this phone opens a tab');
  }
  const appReturn = watchAppReturn();
  try {
    await openBrowserAsync(url, browserOptions);
    // On Android, `openBrowserAsync` resolves as soon as the page is open, so wait until the user returns to the app.
    if (Platform.OS === 'android') await appReturn.promise;
  } finally {
    appReturn.stopWatching();
  }
}

async function hasTabBrowser(): Promise<boolean> {
  const { servicePackages } = await getCustomTabsSupportingBrowsersAsync();
  return servicePackages.length > 0;
}

export function closeBrowserTab(): void {
  // Android doesn't let the app close the page. Opening `appURL` brings the app to the front.
  if (Platform.OS === 'android') void Linking.openURL(appURL).catch(() => undefined);
  else void dismissBrowser();
}

/** Returns a promise that resolves when the app has been in the background and is active again. */
function watchAppReturn() {
  let resolvePromise = () => {};
  const promise = new Promise<void>((resolve) => {
    resolvePromise = resolve;
  });
  let hasLeftApp = false;
  const subscription = AppState.addEventListener('change', (appState) => {
    if (appState !== 'active') hasLeftApp = true;
    else if (hasLeftApp) resolvePromise();
  });
  return { promise, stopWatching: () => subscription.remove() };
}
