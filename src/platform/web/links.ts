import { onSimulatedPhoneEvent } from '../device/sandboxPhone';
import { fetchFinalURL } from './finalURL';

/**
 * Returns the link that started the app: the value of the URL parameter "link". Removes the parameter, because the link
 * can contain a patient record's token, and so that a reload doesn't follow the link again.
 */
export async function getInitialLink(): Promise<string | null> {
  const link = new URLSearchParams(location.search).get('link');
  if (link !== null) history.replaceState(history.state, '', location.pathname);
  return link;
}

/** Calls the listener with each link that opens the running app. Returns a function that removes the listener. */
export const onLink = (listener: (url: string) => void) => onSimulatedPhoneEvent('link', listener);

export const canOpenLink = (url: string) => Promise.resolve(/^(https?|tel|mailto):/i.test(url));

export async function openLink(url: string): Promise<void> {
  if (!(await canOpenLink(url))) throw new Error('Nothing here opens this kind of address');
  const isWebPage = /^https?:/i.test(url);
  if (isWebPage) window.open(url, '_blank', 'noopener');
  else location.assign(url);
}

/** Returns the URL after all redirects, or undefined if the response doesn't contain it. Sends no credentials. */
export const getFinalURL = (url: string) => fetchFinalURL(url);
