import { onPhoneEvent } from '../device/sandboxPhone';
import { fetchFinalURL } from './finalURL';

const pageAddress = /^https?:/i;

/**
 * The link that started the app. A browser gets it as the page's parameter "link", which then leaves the address: it may
 * name a patient record, and a reload is no second link.
 */
export async function getInitialLink(): Promise<string | null> {
  const link = new URLSearchParams(location.search).get('link');
  if (link !== null) history.replaceState(history.state, '', location.pathname);
  return link;
}

/** Links that the system hands to the running app. */
export const onLink = (listener: (address: string) => void) => onPhoneEvent('link', listener);

export const canOpenLink = (address: string) => Promise.resolve(/^(https?|tel|mailto):/i.test(address));

export async function openLink(address: string): Promise<void> {
  if (!(await canOpenLink(address))) throw new Error('Nothing here opens this kind of address');
  if (pageAddress.test(address)) window.open(address, '_blank', 'noopener');
  else location.assign(address);
}

/** Where an address leads after all redirects; undefined when the answer doesn't tell. It is asked without credentials. */
export const getFinalURL = (address: string) => fetchFinalURL(address);
