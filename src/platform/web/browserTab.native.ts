import {
  dismissBrowser,
  getCustomTabsSupportingBrowsersAsync,
  openBrowserAsync,
  WebBrowserPresentationStyle,
} from 'expo-web-browser';
import { AppState, Linking, Platform } from 'react-native';

import { appURL } from './appURL';
import { BrowserTabUnavailable } from './BrowserTabUnavailable';

const look = {
  dismissButtonStyle: 'cancel',
  readerMode: false,
  presentationStyle: WebBrowserPresentationStyle.FULL_SCREEN,
  // On Android this hides the address bar while the page scrolls.
  enableBarCollapsing: Platform.OS === 'android',
  showInRecents: true,
  showTitle: true,
  enableDefaultShareMenuItem: true,
} as const;

/** Opens a page over the app. Settles when the user has left it, or the app has closed it. */
export async function openBrowserTab(address: string): Promise<void> {
  if (Platform.OS === 'android' && !(await getCustomTabsSupportingBrowsersAsync()).servicePackages.length) {
    throw new BrowserTabUnavailable('No browser of this phone opens a tab');
  }
  // On Android that is done as soon as the page is open, and the app then waits behind it.
  const appIsBack = waitForApp();
  try {
    await openBrowserAsync(address, look);
    if (Platform.OS === 'android') await appIsBack.promise;
  } finally {
    appIsBack.stop();
  }
}

export function closeBrowserTab(): void {
  // On Android the page has a task of its own, which stays behind when the app is called to the front.
  if (Platform.OS === 'android') void Linking.openURL(appURL).catch(() => undefined);
  else void dismissBrowser();
}

function waitForApp() {
  let stop = () => {};
  const promise = new Promise<void>((resolve) => {
    let wasAway = false;
    const subscription = AppState.addEventListener('change', (state) => {
      if (state !== 'active') wasAway = true;
      else if (wasAway) resolve();
    });
    stop = () => subscription.remove();
  });
  return { promise, stop };
}
