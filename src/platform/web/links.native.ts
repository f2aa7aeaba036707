import { Linking } from 'react-native';

import { hasAllowedScheme, isWebURL } from '@/core/urls';

import { appURL } from './appURL';
import { fetchFinalURL } from './finalURL';

export const getInitialLink = () => Linking.getInitialURL();

/** Calls the listener with each link that opens the running app. Returns a function that removes the listener. */
export function onLink(listener: (url: string) => void): () => void {
  const subscription = Linking.addEventListener('url', ({ url }) => {
    if (url !== appURL) listener(url);
  });
  return () => subscription.remove();
}

export async function canOpenLink(url: string): Promise<boolean> {
  const results = await Promise.all(getOpenableURLs(url).map((openableURL) => Linking.canOpenURL(openableURL)));
  return results.includes(true);
}

export async function openLink(url: string): Promise<void> {
  const [preferredURL, fallbackURL] = getOpenableURLs(url);
  if (preferredURL === undefined) {
    // The phone can't open this link. Try it anyway, so that the caller gets the phone's own error.
    await Linking.openURL(url);
    return;
  }
  try {
    await Linking.openURL(preferredURL);
  } catch (error) {
    if (!fallbackURL) throw error;
    await Linking.openURL(fallbackURL);
  }
}

const intentPattern = /^intent:(.*)#Intent;(.*)$/is;
const schemePattern = /(?:^|;)scheme=([^;]+)/i;
const webPagePattern = /(?:^|;)S\.browser_fallback_url=([^;]+)/i;

/**
 * Returns the URLs that the phone can open for a link, the best one first. Only Android's browser can open an "intent:"
 * URL, but the URL contains an app link and a web page.
 */
function getOpenableURLs(url: string): string[] {
  const intentMatch = intentPattern.exec(url);
  if (!intentMatch) return [url];
  const [, path = '', parameters = ''] = intentMatch;
  const [, scheme = ''] = schemePattern.exec(parameters) ?? [];
  const [, encodedWebPage = ''] = webPagePattern.exec(parameters) ?? [];
  // `path` starts with "//", as in "bank://pay".
  const appLink = `${scheme}:${path}`;
  const webPage = decodeURIComponent(encodedWebPage);
  const openableURLs: string[] = [];
  if (hasAllowedScheme(appLink)) openableURLs.push(appLink);
  if (isWebURL(webPage)) openableURLs.push(webPage);
  return openableURLs;
}

/** Returns the URL after all redirects, or undefined if the response doesn't contain it. Sends no credentials. */
export const getFinalURL = (url: string) => fetchFinalURL(url, { 'User-Agent': 'MyCustomAgent/1.0' });
