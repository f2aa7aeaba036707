const lookInterval = 300;

let tab: Window | null = null;

/** Opens a page over the app. Settles when the user has left it, or it was closed. */
export async function openBrowserTab(address: string): Promise<void> {
  tab = window.open(address, '_blank');
  if (!tab) throw new Error('The browser did not open a new tab');
  const opened = tab;
  while (!opened.closed) await new Promise((resolve) => setTimeout(resolve, lookInterval));
}

export function closeBrowserTab(): void {
  tab?.close();
  tab = null;
}
