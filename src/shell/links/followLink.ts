import { logCrash } from '@/core/logging/logging';
import { enqueue } from '@/core/navigation/queue';
import type { QueuedRoute } from '@/core/navigation/queueEntry';

import { hasSoundIDs, isSoundID } from '../ids';
import { notePress } from '../presses';
import { findLinkEntry } from './deepLinks';
import type { Link, OpenScreen } from './Link';
import { linkKinds } from './linkKinds';
import { firstValues, readQuery } from './query';

/** Leads from a link, or from a bare query text, to its screen. */
export async function followLink(address: string, isLast = notePress()): Promise<void> {
  const open: OpenScreen = async (entry) => {
    if (isLast()) await enqueue('DYNAMICLINKS')(entry);
  };
  try {
    const query = readQuery(address);
    if (!hasSoundIDs(query)) return;
    const link = { address, values: firstValues(query) };
    const kind = linkKinds.find(({ keys }) => keys.every((key) => link.values[key]));
    if (kind) {
      await kind.follow(link, open);
      return;
    }
    const entry = address.includes('invite') ? invitation(link) : findLinkEntry(address);
    if (entry) await open(entry);
  } catch (failure) {
    logCrash('DL_TOKENHANDLER')(failure);
  }
}

/** The last part of such an address names the doctor who invites. */
function invitation({ address, values }: Link): QueuedRoute | undefined {
  const usertag = decodeURIComponent(/[^/]*$/.exec(address.replace(/[?#].*/s, ''))?.[0] ?? '');
  if (!isSoundID(usertag)) return;
  return { name: 'Flow__Appointments/BookingInvite', params: { invitetoken: values.invite, usertag } };
}
