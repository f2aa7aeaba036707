const lookInterval = 300;

let letGo = () => {};

/** Opens a page over the app. Settles when the user has left it, or the app has closed it. */
export function openBrowserTab(address: string): Promise<void> {
  const tab = window.open('', '_blank');
  if (!tab) return Promise.reject(new Error('The browser did not open a new tab'));
  // Before the page loads, so that it never gets hold of the app.
  tab.opener = null;
  tab.location.href = address;
  return new Promise((resolve) => {
    const look = setInterval(() => tab.closed && letGo(), lookInterval);
    letGo = () => {
      clearInterval(look);
      resolve();
    };
  });
}

/** The app goes on. The tab stays for the user to close: a browser closes none that knows nothing of the app. */
export const closeBrowserTab = () => letGo();
