import { canOpenLink, openLink } from '@/platform/web/links';

import { logCrash, logEvent } from './logging/logging';
import { withoutQuery } from './logging/redact';
import { isAllowedURL, parseURL, toWebURL, type URLConfig } from './urls';

type LinkingSettings = {
  url?: string | null;
  config?: URLConfig;
  /** Under which tag failures are reported, and a word for the caller in front of the message. */
  tagName?: string;
  tagMessage?: string;
  suppressError?: boolean;
  /** Called instead of opening what can be opened. */
  supportedFunc?: () => void;
  unsupportedFunc?: () => void;
  genericErrorFunc?: () => void;
};

/** The tags of failures whose caller names none. */
const LOGCRASH_TAGS = { default: 'UTIL__LINKING' };

/** Opens an address outside the app: a page, a number, a mail address, a profile in its network's own app. */
export function LinkingOpen(settings: LinkingSettings): void {
  void open(settings);
}

export const goToDialler = (number: string): void =>
  LinkingOpen({ url: number, tagMessage: 'goToDialler', config: { type: 'phonecall', prompt: true } });

async function open(settings: LinkingSettings): Promise<void> {
  const { tagName, tagMessage, supportedFunc, unsupportedFunc, genericErrorFunc } = settings;
  const report = (message: string, failure?: unknown) => {
    if (settings.suppressError) return;
    const said = tagMessage ? `${tagMessage} -- ${message}` : message;
    logCrash(tagName || LOGCRASH_TAGS.default, said)(failure, settings);
  };

  const written = settings.url?.trim();
  if (!written) return;
  let address: string | undefined;
  try {
    address = await findOpenable(written, settings.config);
  } catch (failure) {
    report('Linking.canOpenURL - ERROR', failure);
    return genericErrorFunc?.();
  }
  if (!address) {
    report('Linking.canOpenURL - NOT_SUPPORTED');
    return unsupportedFunc?.();
  }
  if (supportedFunc) return supportedFunc();

  try {
    await openLink(address);
  } catch (failure) {
    // An iPhone reports it as a failure when the person decides not to call.
    if (/^telprompt:/i.test(address)) return;
    report('Linking.openURL - ERROR', failure);
    return genericErrorFunc?.();
  }
  const name = [tagName, tagMessage].filter(Boolean).join('__');
  logEvent('LinkingOpen')({ url: withoutQuery(address), name });
}

/** The best form of an address that something here can open. Without a network's app that is its web page. */
async function findOpenable(written: string, config?: URLConfig): Promise<string | undefined> {
  for (const form of [parseURL(written, config), toWebURL(written)]) {
    if (form && isAllowedURL(form) && (await canOpenLink(form.toLowerCase()))) return form;
  }
  return undefined;
}
