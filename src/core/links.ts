import { canOpenLink, openLink } from '@/platform/web/links';

import { logCrash, logEvent } from './logging/logging';
import { removeQuery } from './logging/redact';
import { hasAllowedScheme, parseURL, toWebURL, type URLConfig } from './urls';

type LinkingSettings = {
  url?: string | null;
  config?: URLConfig;
  /** The name of the error in crash reports. The default is "UTIL__LINKING". */
  tagName?: string;
  /** The name of the caller, such as "PDFViewer", for crash reports and analytics. */
  tagMessage?: string;
  /** If true, a URL that can't be opened causes no crash report. */
  suppressError?: boolean;
  /** If the phone can open the URL, this function is called, and the URL is not opened. */
  supportedFunc?: () => void;
  /** Called if no app on the phone can open the URL. */
  unsupportedFunc?: () => void;
  genericErrorFunc?: () => void;
};

const defaultCrashTag = 'UTIL__LINKING';

/** Opens a URL outside the app, for example a web page, a phone number or an email address. */
export function LinkingOpen(settings: LinkingSettings): void {
  void openURL(settings);
}

export const goToDialler = (number: string): void =>
  LinkingOpen({ url: number, tagMessage: 'goToDialler', config: { type: 'phonecall', prompt: true } });

async function openURL(linkSettings: LinkingSettings): Promise<void> {
  const { tagName, tagMessage, supportedFunc, unsupportedFunc, genericErrorFunc } = linkSettings;
  const reportError = (message: string, error?: unknown) => {
    if (linkSettings.suppressError) return;
    const fullMessage = tagMessage ? `${tagMessage} -- ${message}` : message;
    logCrash(tagName || defaultCrashTag, fullMessage)(error, linkSettings);
  };

  const originalURL = linkSettings.url?.trim();
  if (!originalURL) return;
  let supportedURL: string | undefined;
  try {
    supportedURL = await findSupportedURL(originalURL, linkSettings.config);
  } catch (error) {
    reportError('Linking.canOpenURL - ERROR', error);
    return genericErrorFunc?.();
  }
  if (!supportedURL) {
    reportError('Linking.canOpenURL - NOT_SUPPORTED');
    return unsupportedFunc?.();
  }
  if (supportedFunc) return supportedFunc();

  try {
    await openLink(supportedURL);
  } catch (error) {
    // On an iPhone, opening a phone number also fails if the patient cancels the call. This isn't an error.
    if (/^telprompt:/i.test(supportedURL)) return;
    reportError('Linking.openURL - ERROR', error);
    return genericErrorFunc?.();
  }
  const combinedTag = [tagName, tagMessage].filter(Boolean).join('__');
  logEvent('LinkingOpen')({ url: removeQuery(supportedURL), name: combinedTag });
}

/**
 * Returns a URL that the phone can open. For a profile in a social network, this is the URL for the network's app, or
 * the web page if the app isn't installed.
 */
async function findSupportedURL(originalURL: string, config?: URLConfig): Promise<string | undefined> {
  for (const url of [parseURL(originalURL, config), toWebURL(originalURL)]) {
    if (url && hasAllowedScheme(url) && (await canOpenLink(url.toLowerCase()))) return url;
  }
  return undefined;
}
