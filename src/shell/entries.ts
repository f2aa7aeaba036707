import type { QueuedRoute } from '@/core/navigation/queueEntry';
import { isOutage } from '@/core/requests/RequestFailure';
import { getAppointmentRequests } from '@/modules/appointments/lists';
import { fetchRequestInfo } from '@/modules/appointments/requestInfo';
import { openCallFromLink } from '@/modules/calls/CallService';

import { askForPress } from './askForPress';

/** Screens to which both notifications and links lead. */

export const PN__ApptConfirmationIntermediary = (reminderid?: string): QueuedRoute => ({
  name: 'Flow__Appointments/ApptConfirmationIntermediary',
  params: { reminderid },
});

export const PN__BabyBookDashboard = (babyToken: string): QueuedRoute => ({
  name: 'profile/dashboard',
  params: { babyToken },
});

export const loyaltyPoints: QueuedRoute = { name: 'Flow__VXWallet/LoyaltyDashboard' };

/** A call that was pressed rings, or can be joined on Home. Where that can't be found out, the patient is told. */
export const pressedCall = (data: { token?: string }) => askForPress(() => openCallFromLink(data));

/** The chat about a booking that a new patient has asked for, unless the account is known not to have it. */
export async function requestChat(requestToken = ''): Promise<QueuedRoute | undefined> {
  if (!requestToken) return;
  const requests = await getAppointmentRequests().catch(() => undefined);
  const isListed = requests?.some(({ requestid, requesttoken }) => [requestid, requesttoken].includes(requestToken));
  try {
    // What the clinic has accepted is no longer in the list.
    if (requests && !isListed) await fetchRequestInfo(undefined, requestToken);
  } catch (failure) {
    if (!isOutage(failure)) return;
  }
  return { name: 'Flow__Chat/RequestChatScreen', params: { requestToken } };
}
