import type { QueuedRoute } from '@/core/navigation/queuedRoute';
import { isOutage } from '@/core/requests/RequestFailure';
import { fetchRequestInfo } from '@/modules/appointments/bookingRequestInfo';
import { EventTypes } from '@/modules/appointments/constants';
import { getAppointmentRequests } from '@/modules/appointments/lists';
import { ringCallFromLinkOrFindRoute } from '@/modules/calls/CallService';

import { fetchOrShowError } from './fetchOrShowError';

// Both notifications and links can open the routes in this file, including those with the prefix `PN__` ("push
// notification").

export const PN__ApptConfirmationIntermediary = (reminderid?: string): QueuedRoute => ({
  name: 'Flow__Appointments/ApptConfirmationIntermediary',
  params: { reminderid },
});

export const PN__BabyBookDashboard = (babyToken: string): QueuedRoute => ({
  name: 'profile/dashboard',
  params: { babyToken },
});

export const loyaltyPointsRoute: QueuedRoute = { name: 'Flow__VXWallet/LoyaltyDashboard' };

/**
 * Makes the call of a pressed link or notification ring again. If an active call can't ring, returns the route to Home,
 * where the patient can join the call.
 */
export const ringCallOrFindRoute = ({ token }: { token?: string }) =>
  fetchOrShowError(() => ringCallFromLinkOrFindRoute({ token }));

/**
 * Returns the route to the chat about a booking request, or undefined if the account doesn't have this request. During
 * an outage, returns the route without checking the account.
 */
export async function findRequestChatRoute(requestToken = ''): Promise<QueuedRoute | undefined> {
  if (!requestToken) return;
  const chatRoute: QueuedRoute = { name: 'Flow__Chat/RequestChatScreen', params: { requestToken } };
  const requests = await getAppointmentRequests().catch(() => undefined);
  if (!requests) return chatRoute;
  const isRequestListed = requests.some(
    ({ requestid, requesttoken }) => requestid === requestToken || requesttoken === requestToken,
  );
  if (isRequestListed) return chatRoute;
  try {
    // The list doesn't contain accepted requests. This fetch fails if the account doesn't have the request.
    await fetchRequestInfo(EventTypes.newRequests, requestToken);
    return chatRoute;
  } catch (failure) {
    if (isOutage(failure)) return chatRoute;
    return undefined;
  }
}
