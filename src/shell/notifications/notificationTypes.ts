import { logEvent } from '@/core/logging/logging';
import type { QueuedRoute } from '@/core/navigation/queuedRoute';
import { pollForNewRecord } from '@/modules/accounts/details';
import { getPatientRecord } from '@/modules/accounts/patientRecord';
import { appointmentSelectedTab } from '@/modules/appointments/appointmentEntry';
import type { ConsultationCategory } from '@/modules/appointments/constants';
import { getAllInvites } from '@/modules/appointments/invites';
import { refetchAppointments } from '@/modules/appointments/lists';
import { pollForCall } from '@/modules/calls/CallService';
import { findSurveyPrompt } from '@/modules/feedback/prompts';
import { PN__ChatScreen } from '@/modules/messaging/chatEntry';
import { orderChatScreen } from '@/modules/orders/routeNames';
import type { PushData } from '@/platform/notifications/push.types';

import { findRecordByToken } from '../fetchOrShowError';
import { findPageRoute } from '../links/findPageRoute';
import {
  findRequestChatRoute,
  loyaltyPointsRoute,
  PN__ApptConfirmationIntermediary,
  PN__BabyBookDashboard,
  ringCallOrFindRoute,
} from '../sharedRoutes';

export type NotificationType = {
  /**
   * The field with the id that the notification's screen needs. A notification with a `token` can lack this field, so
   * `findRoute` may have to handle a missing id. The app ignores other notifications without this field.
   *
   * Unless this field is `token`, its presence also identifies the type: a notification with an `orderid` is about an
   * order.
   */
  idField?: string;
  /** By default, the notification's screen doesn't open during a video call. */
  canOpenDuringCall?: true;
  /** Runs when the notification is shown, and again before a press opens the screen. */
  refresh?: (fields: PushData) => unknown;
  findRoute: (fields: PushData) => QueuedRoute | undefined | Promise<QueuedRoute | undefined>;
};

const babyBookType: NotificationType = {
  canOpenDuringCall: true,
  async findRoute({ token = '', type }) {
    logEvent('babybook_push_notification_tap')({ token, type });
    const canOpen = !token || (await findRecordByToken(token));
    return canOpen ? PN__BabyBookDashboard(token) : undefined;
  },
};

/** For notifications about a clinic's answer to a booking request. */
const createBookingNotificationType = (category: ConsultationCategory): NotificationType => ({
  async refresh({ token }) {
    if (token && !getPatientRecord(token)) await pollForNewRecord(token);
    refetchAppointments(getPatientRecord(token));
  },
  // The list of appointments also opens without a patient record, because a new patient doesn't always have one.
  findRoute: ({ token }) => appointmentSelectedTab(getPatientRecord(token)?.token, category),
});

/** The types of notifications, by name in lower case. Add the types of a new feature here. */
export const notificationTypes: Record<string, NotificationType> = {
  note: {
    idField: 'token',
    async findRoute({ token = '' }) {
      // The patient record can be new, so fetch it if the phone doesn't know it yet.
      const record = await findRecordByToken(token);
      return record ? PN__ChatScreen(token) : undefined;
    },
  },
  sessionstart: {
    idField: 'token',
    canOpenDuringCall: true,
    refresh() {
      // Don't return the promise, so that the screen opens without waiting for this request.
      pollForCall().catch(() => {});
    },
    findRoute: ringCallOrFindRoute,
  },
  bookingaccept: createBookingNotificationType('combined'),
  bookingdenied: createBookingNotificationType('declined'),
  orders: {
    idField: 'orderid',
    findRoute: ({ token, orderid }): QueuedRoute => orderChatScreen(token, orderid),
  },
  appointmentchat: {
    idField: 'requesttoken',
    findRoute: ({ requesttoken }) => findRequestChatRoute(requesttoken),
  },
  surveyprompt: { idField: 'surveyid', findRoute: ({ surveyid = '' }) => findSurveyPrompt(surveyid) },
  program: {
    idField: 'programcode',
    findRoute: ({ refUrl, programparams }) => createProgramRoute(refUrl, programparams),
  },
  vx_advertisement: { findRoute: ({ url }) => findPageRoute(url) },
  invite: {
    idField: 'invitetoken',
    refresh: () => getAllInvites().catch(() => {}),
    findRoute: ({ invitetoken }): QueuedRoute => ({
      name: 'Flow__Appointments/BookingInvite',
      params: { invitetoken },
    }),
  },
  appointmentconfirmationreminder: {
    idField: 'reminderid',
    findRoute({ reminderid }) {
      logEvent('appt_confirmation')({ source: 'Push Notification View Consultation Details' });
      return PN__ApptConfirmationIntermediary(reminderid);
    },
  },
  'babybook-newmilestone': babyBookType,
  'babybook-visitsummary': babyBookType,
  'vx-loyalty-pending-points': { canOpenDuringCall: true, findRoute: () => loyaltyPointsRoute },
  // A notification without a type is about a message from the clinic if `token` is its only field.
  '': {
    idField: 'token',
    findRoute({ token, ...otherFields }) {
      const hasOtherFields = Object.keys(otherFields).length > 0;
      return token && !hasOtherFields ? PN__ChatScreen(token) : undefined;
    },
  },
};

function createProgramRoute(pageURL = '', queryParameters = ''): QueuedRoute | undefined {
  const isSecure = /^https:\/\//i.test(pageURL);
  if (!isSecure) return;
  const separator = pageURL.includes('?') ? '&' : '?';
  const url = queryParameters ? pageURL + separator + queryParameters : pageURL;
  return { name: 'Flow__Viewers/OldWebview', params: { url, title: 'Tessaline', showBottomBar: false } };
}
