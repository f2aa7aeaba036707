import { HAS_ACTIVE_BOOKING } from '@/modules/onDemand/constants';
import { reserveOnDemandSession } from '@/modules/onDemand/service';

import { generateBookingPayload__Account, generateReservationPayload } from '../payloads';
import type { BookingItems, SharedData } from '../types';
import type { Known } from './known';
import { originOf } from './request';

const refusals: Record<string, string> = {
  [HAS_ACTIVE_BOOKING]: 'You currently have an active booking request.',
  '-2': 'Doctor is no longer available.',
};

/** The body that reserves a doctor who can be consulted now, or the message that it can't be built. */
export function reservationOf(answers: BookingItems, shared: SharedData, known: Known) {
  const { usertag, onDemandSession: session, formConfiguration } = shared;
  const campaign = session?.campaigns.find(
    ({ campaignid, services }) => campaignid === known.params.campaignID && services?.length,
  );
  if (!usertag || !session || !campaign) return `Failed to submit: ${Number(!usertag)}${Number(!campaign)}`;
  const now = { ...answers, clinicVisit: { ...answers.clinicVisit, value: null } };
  const origin = { ...originOf(shared, known), invitetoken: '' };
  const booking = generateBookingPayload__Account(now, usertag, formConfiguration, origin);
  return generateReservationPayload(booking, session, campaign);
}

/** A refusal may come with the request that is in the way. */
export async function reserveNow(body: Record<string, unknown>): Promise<{ sessionID?: string; refusal?: string }> {
  const reply = await reserveOnDemandSession(body).catch(() => undefined);
  if (!reply) return { refusal: 'Unknown error occurred. (EB)' };
  const { result, id } = reply;
  if (result && result > 0) return { sessionID: id };
  const refusal = refusals[`${result}`] ?? `Unknown error occurred. (EB: ${result})`;
  return { sessionID: result === HAS_ACTIVE_BOOKING ? id : undefined, refusal };
}
