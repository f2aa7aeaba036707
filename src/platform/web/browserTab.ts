import { BrowserTabUnavailable } from './BrowserTabUnavailable';

const closedCheckIntervalMs = 300;

let stopWaitingForLatestTab = () => {};

/** Opens a page over the app. Resolves when the user has closed the page, or when `closeBrowserTab` is called. */
export function openBrowserTab(url: string): Promise<void> {
  // Until its page loads, the new tab has the app's origin. So a "javascript:" URL would run as code of the app.
  if (!/^https?:\/\//i.test(url)) return Promise.reject(new Error('Only a web page opens in a tab'));
  const tab = window.open('', '_blank');
  if (!tab) return Promise.reject(new BrowserTabUnavailable('The browser did not open a new tab'));
  // Remove `opener` before the page loads, so that the page can't access the app's window.
  tab.opener = null;
  tab.location.href = url;
  return new Promise((resolve) => {
    const closedCheckTimer = setInterval(() => {
      if (tab.closed) stopWaiting();
    }, closedCheckIntervalMs);
    function stopWaiting() {
      clearInterval(closedCheckTimer);
      resolve();
    }
    // `closeBrowserTab` calls this function.
    stopWaitingForLatestTab = stopWaiting;
  });
}

/**
 * Resolves the promise of `openBrowserTab`, but leaves the tab open. Browsers don't let the app close this tab, because
 * `openBrowserTab` has removed the tab's link to the app (`opener`).
 */
export const closeBrowserTab = () => stopWaitingForLatestTab();
