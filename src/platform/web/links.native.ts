import { Linking } from 'react-native';

import { isAllowedURL, isWebURL } from '@/core/urls';

import { appURL } from './appURL';
import { fetchFinalURL } from './finalURL';

/** The link that started the app. */
export const getInitialLink = () => Linking.getInitialURL();

/** Links that the system hands to the running app. */
export function onLink(listener: (address: string) => void): () => void {
  const subscription = Linking.addEventListener('url', ({ url }) => {
    if (url !== appURL) listener(url);
  });
  return () => subscription.remove();
}

export async function canOpenLink(address: string): Promise<boolean> {
  const answers = await Promise.all(formsOf(address).map((form) => Linking.canOpenURL(form)));
  return answers.includes(true);
}

export async function openLink(address: string): Promise<void> {
  const [best = address, page] = formsOf(address);
  try {
    await Linking.openURL(best);
  } catch (failure) {
    if (!page) throw failure;
    await Linking.openURL(page);
  }
}

/**
 * What the system can open of an address, best first. Only Android's own browser understands "intent:": such an address
 * holds the link to another app, and the page for whoever doesn't have that.
 */
function formsOf(address: string): string[] {
  const [, place = '', details] = /^intent:(.*)#Intent;(.*)$/is.exec(address) ?? [];
  if (details === undefined) return [address];
  const partOf = (name: string) => new RegExp(`(?:^|;)${name}=([^;]+)`, 'i').exec(details)?.[1] ?? '';
  const link = `${partOf('scheme')}:${place}`;
  const page = decodeURIComponent(partOf('S\\.browser_fallback_url'));
  return [...(isAllowedURL(link) ? [link] : []), ...(isWebURL(page) ? [page] : [])];
}

/** Where an address leads after all redirects; undefined when the answer doesn't tell. It is asked without credentials. */
export const getFinalURL = (address: string) => fetchFinalURL(address, { 'User-Agent': 'MyCustomAgent/1.0' });
