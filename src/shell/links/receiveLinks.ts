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
/** The time for which the app ignores the same link after following it. */
const duplicateWindowMs = 1000;

const crashTags = { redirect: 'FBDLLink', initialLink: 'RNLink' };

let followTimer: ReturnType<typeof setTimeout> | undefined;
let duplicateTimer: ReturnType<typeof setTimeout> | undefined;
/** The link that the app is following or has just followed. `handleLink` ignores duplicates of this link. */
let ignoredURL: string | undefined;
let hasHandledInitialLink = false;

/** Follows a link after the debounce time. `url` can be just a query string. */
function followDebounced(url: string, linkPress: Press): void {
  clearTimeout(followTimer);
  followTimer = setTimeout(() => {
    void followLink(url, linkPress);
    stopIgnoringLater();
  }, debounceMs);
}

/** Accepts the same link again after a delay, because the system can report one press twice. */
function stopIgnoringLater(): void {
  clearTimeout(duplicateTimer);
  duplicateTimer = setTimeout(() => {
    ignoredURL = undefined;
  }, duplicateWindowMs);
}

/** Follows the link that opened the app, and all later links. Returns a function that removes the listener. */
export function SetupDynamicLinksChecker(): () => void {
  linkHandler.current = (url) => followDebounced(url, registerPress());
  void handleInitialLink();
  return onLink(handleLink);
}

/** Follows a link that the patient has pressed outside the app. */
async function handleLink(url: string): Promise<void> {
  const isDuplicate = url === ignoredURL;
  if (isDuplicate || !isSupportedURL(url)) return;
  ignoredURL = url;
  const linkPress = registerPress();
  const finalURL = await fetchOrShowError(() => getFinalURL(url)).catch(logCrash(crashTags.redirect));
  const canFollow = finalURL && linkPress.isLatest() && isSupportedURL(finalURL);
  if (!canFollow) {
    // Let the patient press this link again.
    stopIgnoring(url);
    return;
  }
  followDebounced(finalURL, linkPress);
}

function stopIgnoring(url: string): void {
  // During the fetch, the patient can have pressed another link, which must stay ignored.
  const isStillIgnored = ignoredURL === url;
  if (isStillIgnored) ignoredURL = undefined;
}

/**
 * Follows the link that opened the app. Does this only once, because the next account must not follow the same link
 * after a sign-out.
 */
async function handleInitialLink(): Promise<void> {
  if (hasHandledInitialLink) return;
  hasHandledInitialLink = true;
  const url = await getInitialLink().catch(logCrash(crashTags.initialLink));
  if (!url) return;
  // If the patient has also pressed a notification, the notification's screen opens first.
  await initialNotificationHandling.current;
  await handleLink(url);
}

/** Call this when the app closes. If a link opens the app again, `handleInitialLink` follows that link, too. */
export function resetInitialLinkHandling(): void {
  hasHandledInitialLink = false;
}
