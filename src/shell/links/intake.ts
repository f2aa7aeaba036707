import { logCrash } from '@/core/logging/logging';
import { linkFollower } from '@/core/navigation/references';
import { finalAddressOf, getOpeningLink, onLink } from '@/platform/web/links';

import { askForPress } from '../askForPress';
import { openingNotification } from '../opening';
import { notePress } from '../presses';
import { followLink } from './followLink';
import { isAcceptable } from './sites';

/** Of several links within this time only the last is followed. */
const pause = 150;
/** So long after one was followed, others are ignored: the system may tell of the same link twice. */
const rest = 1000;

let following: ReturnType<typeof setTimeout> | undefined;
let resting: ReturnType<typeof setTimeout> | undefined;
let isBusy = false;
let isOpeningTaken = false;

/** Gives the function that follows a link, or the bare query of one. */
const URLProcessor = () => (address: string) => {
  clearTimeout(following);
  following = setTimeout(() => {
    void followLink(address);
    clearTimeout(resting);
    resting = setTimeout(() => {
      isBusy = false;
    }, rest);
  }, pause);
};

/** Takes every link from now on, also the one that opened the app; the result ends that. */
export function SetupDynamicLinksChecker(): () => void {
  linkFollower.current = URLProcessor();
  void takeOpeningLink();
  return onLink(takeLink);
}

/** Follows a link that reached the app from outside, if it belongs to one of our sites, also after all redirects. */
async function takeLink(address: string): Promise<void> {
  if (isBusy || !isAcceptable(address)) return;
  isBusy = true;
  const isLast = notePress();
  try {
    const final = await askForPress(() => finalAddressOf(address));
    if (final && isLast() && isAcceptable(final)) URLProcessor()(final);
    else isBusy = false;
  } catch (failure) {
    isBusy = false;
    logCrash('FBDLLink')(failure);
  }
}

/** Once only: after a sign-out the screens stand anew, and the next account has nothing to do with this link. */
async function takeOpeningLink(): Promise<void> {
  if (isOpeningTaken) return;
  isOpeningTaken = true;
  const address = await getOpeningLink().catch(logCrash('RNLink'));
  if (!address) return;
  await openingNotification.routed;
  await takeLink(address);
}
