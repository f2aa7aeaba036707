import type { QueuedRoute } from '@/core/navigation/queuedRoute';
import { getValueByKey } from '@/core/values';
import { appointmentSelectedTab } from '@/modules/appointments/appointmentEntry';
import type { ConsultationCategory } from '@/modules/appointments/constants';
import { PN__ChatScreen } from '@/modules/messaging/chatEntry';

import { findRecordByToken } from '../fetchOrShowError';
import { loyaltyPointsRoute, ringCallOrFindRoute } from '../sharedRoutes';
import type { Link, OpenScreen } from './Link';
import { runIfSignedIn } from './runIfSignedIn';

type RecordLinkType = {
  /** By default, the link's screen doesn't open during a video call. */
  canOpenDuringCall?: true;
  findRoute: (query: Link['query']) => QueuedRoute | undefined | Promise<QueuedRoute | undefined>;
};

const createAppointmentsType = (category: ConsultationCategory): RecordLinkType => ({
  canOpenDuringCall: true,
  findRoute: ({ token: recordToken = '' }) => appointmentSelectedTab(recordToken, category),
});

/** The types of links to a patient record, by the `type` in the link's query. */
const recordLinkTypes: Record<string, RecordLinkType> = {
  bookingaccept: createAppointmentsType('combined'),
  bookingdenied: createAppointmentsType('declined'),
  note: {
    findRoute({ token: recordToken = '', uploadid = '' }) {
      const isFile = uploadid.includes('.');
      return isFile ? createFileRoute(recordToken, uploadid) : PN__ChatScreen(recordToken);
    },
  },
  sessionstart: { canOpenDuringCall: true, findRoute: ringCallOrFindRoute },
  loyaltypoints: { canOpenDuringCall: true, findRoute: () => loyaltyPointsRoute },
};

const createFileRoute = (recordToken: string, uploadid: string): QueuedRoute => ({
  name: 'Rezid__Viewers/FileViewer',
  params: { uploadid, token: recordToken, cloudFileType: 'session', sender: 'doctor', __shouldFetchTokenFiles: true },
});

/** Returns the route to the screen that adds the record to the account. That screen then follows the link again. */
const createRouteToAddRecord = (recordToken: string, linkURL: string): QueuedRoute => ({
  name: 'Flow__Accounts/ClaimTokens',
  params: { token: recordToken, returnURL: linkURL, bypassConsent: true, bypassRegister: true },
});

/** Follows a link to a patient record (a patient's data at one doctor). */
export function followRecordLink({ url, query }: Link, openScreen: OpenScreen) {
  const { token: recordToken = '' } = query;
  const openLinkedScreen = async ({ isInCall }: { isInCall: boolean }) => {
    const patientRecord = await findRecordByToken(recordToken);
    // If the account doesn't have the record yet, the patient has to add it first.
    const route = patientRecord ? await findRecordLinkRoute(query, isInCall) : createRouteToAddRecord(recordToken, url);
    if (!route) return;
    // During a call, the navigation queue would drop a route without the token of the call's patient record.
    const queuedRoute = isInCall ? { ...route, token: recordToken } : route;
    await openScreen(queuedRoute);
  };
  // If nobody is signed in, `runIfSignedIn` saves `recordToken`, so that a registration can add the record.
  return runIfSignedIn(openLinkedScreen, { recordToken });
}

function findRecordLinkRoute(query: Link['query'], isInCall: boolean) {
  const linkType = getValueByKey(recordLinkTypes, query.type?.toLowerCase() ?? '');
  const isValidLink = linkType && query.params;
  if (!isValidLink) return;
  const canOpen = linkType.canOpenDuringCall || !isInCall;
  return canOpen ? linkType.findRoute(query) : undefined;
}
