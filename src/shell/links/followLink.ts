import { logCrash } from '@/core/logging/logging';
import { enqueue } from '@/core/navigation/queue';
import type { QueuedRoute } from '@/core/navigation/queuedRoute';

import { type Press, registerPress } from '../latestPress';
import { areIDsSafeInRequestPaths, isSafeInRequestPath } from '../safeIDs';
import { findPageRoute } from './findPageRoute';
import type { Link, OpenScreen } from './Link';
import { queryLinkTypes } from './linkTypes';
import { getFirstValues, parseQuery } from './parseQuery';

const openingFailureTag = 'DL_TOKENHANDLER';

/** Opens the screen of a link. The URL can also consist of only a query string. */
export async function followLink(url: string, earlierPress?: Press): Promise<void> {
  // Without `earlierPress`, the patient is pressing the link now.
  const linkPress = earlierPress ?? registerPress();
  const openScreen: OpenScreen = async (route) => {
    // Don't open the screen if the patient has pressed another link or notification since `linkPress`.
    if (!linkPress.isLatest()) return;
    const addToNavigationQueue = enqueue('DYNAMICLINKS');
    await addToNavigationQueue(route);
  };
  try {
    const allQueryValues = parseQuery(url);
    // An unsafe id could change the path of a request, so that the app calls another endpoint.
    if (!areIDsSafeInRequestPaths(allQueryValues)) return;
    const link: Link = { url, query: getFirstValues(allQueryValues) };
    // For some links, the query parameters determine the type.
    const linkType = queryLinkTypes.find(({ requiredKeys }) => requiredKeys.every((key) => link.query[key]));
    if (linkType) {
      await linkType.follow(link, openScreen);
      return;
    }
    const isInvitationLink = url.includes('invite');
    const route = isInvitationLink ? createInvitationRoute(link) : findPageRoute(url);
    if (route) await openScreen(route);
  } catch (failure) {
    logCrash(openingFailureTag)(failure);
  }
}

/** An invitation's path ends with the `usertag` of the doctor who invites the patient. */
function createInvitationRoute({ url, query }: Link): QueuedRoute | undefined {
  const urlWithoutQuery = url.replace(/[?#].*/s, '');
  const lastSegment = urlWithoutQuery.split('/').at(-1) ?? '';
  const usertag = decodeURIComponent(lastSegment);
  if (!isSafeInRequestPath(usertag)) return;
  return { name: 'Flow__Appointments/BookingInvite', params: { invitetoken: query.invite, usertag } };
}
