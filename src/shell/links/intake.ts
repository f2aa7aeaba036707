import { logCrash } from '@/core/logging/logging';
import { linkHandler } from '@/core/navigation/references';
import { getFinalURL, getInitialLink, onLink } from '@/platform/web/links';

import { askForPress } from '../askForPress';
import { openingNotification } from '../opening';
import { notePress } from '../presses';
import { followLink } from './followLink';
import { isAcceptable } from './sites';

/** Of several links within this time only the last is followed. */
const pause = 150;
/** For so long after a link was followed the same one is ignored: the system may tell of it twice. */
const rest = 1000;

let following: ReturnType<typeof setTimeout> | undefined;
let resting: ReturnType<typeof setTimeout> | undefined;
/** The link that is being followed. */
let taken: string | undefined;
let isOpeningTaken = false;

/** Follows a link, or the bare query of one. */
function followSoon(address: string, isLast = notePress()): void {
  clearTimeout(following);
  following = setTimeout(() => {
    void followLink(address, isLast);
    clearTimeout(resting);
    resting = setTimeout(() => {
      taken = undefined;
    }, rest);
  }, pause);
}

/** Takes every link from now on, also the one that opened the app; the result ends that. */
export function SetupDynamicLinksChecker(): () => void {
  linkHandler.current = followSoon;
  void takeOpeningLink();
  return onLink(takeLink);
}

/** Follows a link that reached the app from outside, if it belongs to one of our sites, also after all redirects. */
async function takeLink(address: string): Promise<void> {
  if (address === taken || !isAcceptable(address)) return;
  taken = address;
  const isLast = notePress();
  try {
    const final = await askForPress(() => getFinalURL(address));
    if (final && isLast() && isAcceptable(final)) return followSoon(final, isLast);
  } catch (failure) {
    logCrash('FBDLLink')(failure);
  }
  if (taken === address) taken = undefined;
}

/** Once only: after a sign-out the screens stand anew, and the next account has nothing to do with this link. */
async function takeOpeningLink(): Promise<void> {
  if (isOpeningTaken) return;
  isOpeningTaken = true;
  const address = await getInitialLink().catch(logCrash('RNLink'));
  if (!address) return;
  await openingNotification.routed;
  await takeLink(address);
}

/** Android may close the app's window and keep its code. The next window may open with another link. */
export function forgetOpeningLink(): void {
  isOpeningTaken = false;
}
