import { logCrash } from '@/core/logging/logging';
import { linkHandler } from '@/core/navigation/references';
import { getFinalURL, getInitialLink, onLink } from '@/platform/web/links';

import { fetchOrShowError } from '../fetchOrShowError';
import { initialNotificationHandling } from '../initialNotification';
import { type Press, registerPress } from '../latestPress';
import { followLink } from './followLink';
import { isSupportedURL } from './sites';

/** If several links arrive within this time, only the last one is followed. */
const debounceMs = 150;
/** The system can report a link twice, so the app ignores the same link for this time after following it. */
const duplicateWindowMs = 1000;

const crashTags = { redirect: 'FBDLLink', initialLink: 'RNLink' };

let followTimer: ReturnType<typeof setTimeout> | undefined;
let duplicateTimer: ReturnType<typeof setTimeout> | undefined;
/** The link that is being followed, or that was followed just now. `handleLink` ignores it as a duplicate. */
let ignoredURL: string | undefined;
let hasHandledInitialLink = false;

/**
 * Follows a link after the debounce time. The URL can also be a query string alone. The link's screen only opens if
 * `press` is still the patient's latest press on a link or notification.
 */
function followDebounced(url: string, press: Press): void {
  clearTimeout(followTimer);
  followTimer = setTimeout(() => {
    void followLink(url, press);
    clearTimeout(duplicateTimer);
    duplicateTimer = setTimeout(() => {
      ignoredURL = undefined;
    }, duplicateWindowMs);
  }, debounceMs);
}

/**
 * Follows the link that opened the app, and all links that arrive later. Returns a function that removes the listener
 * for links.
 */
export function SetupDynamicLinksChecker(): () => void {
  linkHandler.current = (url) => followDebounced(url, registerPress());
  void handleInitialLink();
  return onLink(handleLink);
}

/** Follows a link from outside the app, if both its URL and the URL to which it redirects are supported. */
async function handleLink(url: string): Promise<void> {
  const isDuplicate = url === ignoredURL;
  if (isDuplicate || !isSupportedURL(url)) return;
  ignoredURL = url;
  const press = registerPress();
  try {
    const finalURL = await fetchOrShowError(() => getFinalURL(url));
    if (finalURL && press.isLatest() && isSupportedURL(finalURL)) {
      // This also resets `ignoredURL` after a while.
      followDebounced(finalURL, press);
      return;
    }
  } catch (failure) {
    logCrash(crashTags.redirect)(failure);
  }
  // The link wasn't followed, so a second press on the same link isn't a duplicate.
  const isStillIgnored = ignoredURL === url;
  if (isStillIgnored) ignoredURL = undefined;
}

/**
 * Follows the link that opened the app, but only once. After a sign-out, the screens render again, but the next account
 * must not follow this link.
 */
async function handleInitialLink(): Promise<void> {
  if (hasHandledInitialLink) return;
  hasHandledInitialLink = true;
  const url = await getInitialLink().catch(logCrash(crashTags.initialLink));
  if (!url) return;
  // If the patient has also pressed a notification, its screen opens first.
  await initialNotificationHandling.current;
  await handleLink(url);
}

/** Call this when the app unmounts, so that the app also follows the link that opens its next window. */
export function allowNextInitialLink(): void {
  hasHandledInitialLink = false;
}
