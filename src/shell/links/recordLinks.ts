import type { QueuedRoute } from '@/core/navigation/queueEntry';
import { getOwnEntry } from '@/core/values';
import { appointmentSelectedTab } from '@/modules/appointments/appointmentEntry';
import type { ConsultationCategory } from '@/modules/appointments/constants';
import { PN__ChatScreen } from '@/modules/messaging/chatEntry';

import { findNamedRecord } from '../askForPress';
import { loyaltyPoints, pressedCall } from '../entries';
import type { Link, OpenScreen } from './Link';
import { withAccount } from './withAccount';

type RecordLinkType = {
  /** Opens during a call with the same record, too. */
  inCall?: true;
  open: (values: Link['values']) => QueuedRoute | undefined | Promise<QueuedRoute | undefined>;
};

const appointments = (kind: ConsultationCategory): RecordLinkType => ({
  inCall: true,
  open: ({ token = '' }) => appointmentSelectedTab(token, kind),
});

/** What a link to one of the account's patient records opens, by its type; a feature adds its own. */
const recordLinkTypes: Record<string, RecordLinkType> = {
  bookingaccept: appointments('combined'),
  bookingdenied: appointments('declined'),
  note: {
    open: ({ token = '', uploadid }) => (uploadid?.includes('.') ? file(token, uploadid) : PN__ChatScreen(token)),
  },
  sessionstart: { inCall: true, open: pressedCall },
  loyaltypoints: { inCall: true, open: () => loyaltyPoints },
};

const file = (token: string, uploadid: string): QueuedRoute => ({
  name: 'Rezid__Viewers/FileViewer',
  params: { uploadid, token, cloudFileType: 'session', sender: 'doctor', __shouldFetchTokenFiles: true },
});

/** A record that the account doesn't hold yet is claimed first; then the same link is followed again. */
const claim = (token: string, returnURL: string): QueuedRoute => ({
  name: 'Flow__Accounts/ClaimTokens',
  params: { token, returnURL, bypassConsent: true, bypassRegister: true },
});

export const followRecordLink = ({ address, values }: Link, open: OpenScreen) =>
  withAccount(values.token ?? '', async (inCall) => {
    const { token = '' } = values;
    const entry = (await findNamedRecord(token)) ? await findEntry(values, inCall) : claim(token, address);
    // During a call the queue takes only what names the call's own record.
    if (entry) await open(inCall ? { ...entry, token } : entry);
  });

function findEntry(values: Link['values'], inCall: boolean) {
  const name = values.type?.toLowerCase() ?? '';
  const type = getOwnEntry(recordLinkTypes, name);
  return type && values.params && (type.inCall || !inCall) ? type.open(values) : undefined;
}
