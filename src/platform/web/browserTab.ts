import { BrowserTabUnavailable } from './BrowserTabUnavailable';

const lookInterval = 300;

let letGo = () => {};

/** Opens a page over the app. Settles when the user has left it, or the app has closed it. */
export function openBrowserTab(address: string): Promise<void> {
  // The new tab counts as a part of the app until its page loads: a script for an address would run as the app's own.
  if (!/^https?:\/\//i.test(address)) return Promise.reject(new Error('Only a web page opens in a tab'));
  const tab = window.open('', '_blank');
  if (!tab) return Promise.reject(new BrowserTabUnavailable('The browser did not open a new tab'));
  // Before the page loads, so that it never gets hold of the app.
  tab.opener = null;
  tab.location.href = address;
  return new Promise((resolve) => {
    const leave = () => {
      clearInterval(look);
      resolve();
    };
    // Each tab for itself: an earlier one may still be open.
    const look = setInterval(() => tab.closed && leave(), lookInterval);
    letGo = leave;
  });
}

/** The app goes on. The tab stays for the user to close: a browser closes none that knows nothing of the app. */
export const closeBrowserTab = () => letGo();
