import { store } from '@/core/store/store';
import type { TokenObject } from '@/core/tokenObject';
import { FetchAccountDetails } from '@/modules/accounts/details';
import { recordsWithoutDetails } from '@/modules/queueTokens/provider/useDetailsRefresh';
import { verifyAndGetTokenDetailsBatched } from '@/modules/queueTokens/service';

import { type AppointmentStatus, DeniedEventsMapper } from './constants';
import { fetchLists, getAppointmentRequests } from './lists';
import type { Appointment } from './types';

const ended = new Set<AppointmentStatus | undefined>(['Complete', 'NoShow', 'Cancel', 'voided']);

/** Whether it may still be what the patient asks for once more. */
const stands = ({ status }: Appointment) => !(status && DeniedEventsMapper[status]) && !ended.has(status);

/** What a patient record has asked for. The clinic may have accepted it by now. */
export async function requestsOf(record: TokenObject): Promise<Appointment[]> {
  const { pending = [], future = [], now } = await fetchLists(record, ['pending', 'future']);
  return [...pending, ...future, ...(now ? [now] : [])].filter(stands);
}

/**
 * What the account has asked for as a new patient, at the doctors that `isMeant` knows. A clinic that accepts puts it
 * into a patient record: a new one, or one that the account had already.
 */
export async function newPatientsRequests(
  isMeant: (request: Pick<Appointment, 'hmo' | 'usertag'>) => boolean,
): Promise<Appointment[]> {
  const waiting = await getAppointmentRequests();
  await FetchAccountDetails();
  if (await verifyAndGetTokenDetailsBatched(recordsWithoutDetails(store.getState()))) return Promise.reject();
  const { Account, DoctorPatientsList } = store.getState();
  const { data, doctors } = DoctorPatientsList;
  const records = Account.details.validTokenObjects.filter(({ token }) => {
    const doctor = doctors[data[token]?.doctor ?? ''];
    return doctor && isMeant(doctor);
  });
  const accepted = await Promise.all(
    records.map(async (record) => {
      const { future = [], now } = await fetchLists(record, ['future']);
      return [...future, ...(now ? [now] : [])].map((request) => ({ ...request, token: record.token }));
    }),
  );
  return [...accepted.flat(), ...waiting.filter(isMeant)].filter(stands);
}
