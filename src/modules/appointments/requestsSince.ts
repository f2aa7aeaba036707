import { store } from '@/core/store/store';
import type { TokenObject } from '@/core/tokenObject';
import { FetchAccountDetails } from '@/modules/accounts/details';
import { validTokensFilter } from '@/modules/accounts/tokens';
import { verifyAndGetTokenDetailsBatched } from '@/modules/queueTokens/service';

import { type AppointmentStatus, DeniedEventsMapper } from './constants';
import { fetchLists, getAppointmentRequests } from './lists';
import type { Appointment } from './types';

const ended = new Set<AppointmentStatus | undefined>(['Complete', 'NoShow', 'Cancel', 'voided']);

/** Whether it may still be what the patient asks for once more. */
const stands = ({ status }: Appointment) => !(status && DeniedEventsMapper[status]) && !ended.has(status);

/** How many patient records the account has. */
export const countRecords = () => store.getState().Account.details.tokens.length;

/**
 * What the account has asked for without a patient record. A clinic that accepts makes a record for it, so what came
 * after the first `known` records belongs to it.
 */
export async function requestsSince(known: number): Promise<Appointment[]> {
  const waiting = await getAppointmentRequests();
  const { tokens } = await FetchAccountDetails();
  const made = tokens.slice(known).filter(validTokensFilter);
  if (await verifyAndGetTokenDetailsBatched(made, store.getState().DoctorPatientsList.data)) return Promise.reject();
  const accepted = await Promise.all(made.map(requestsOf));
  return [...accepted.flat(), ...waiting.filter(stands)];
}

/** The same of a patient record. The clinic may have accepted it by now. */
export async function requestsOf(record: TokenObject): Promise<Appointment[]> {
  const { pending = [], future = [], now } = await fetchLists(record, ['pending', 'future']);
  const { data, doctors } = store.getState().DoctorPatientsList;
  const { usertag } = doctors[data[record.token]?.doctor ?? ''] ?? {};
  return [...pending, ...future, ...(now ? [now] : [])]
    .filter(stands)
    .map((request) => ({ ...request, token: record.token, usertag: usertag ?? request.usertag }));
}
