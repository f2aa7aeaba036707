import { store } from '@/core/store/store';
import type { TokenObject } from '@/core/tokenObject';
import { FetchAccountDetails } from '@/modules/accounts/details';
import { fetchUnknownPeople } from '@/modules/queueTokens/provider/useDetailsRefresh';

import { isOff } from './groups/stages';
import { fetchLists, getAppointmentRequests, type ListKind } from './lists';
import type { Appointment } from './types';

/** Whether it may still be what the patient asks for once more. */
const stands = (record: Appointment) => !isOff(record) && record.status !== 'Complete' && record.status !== 'NoShow';

/** What a patient record has asked for. The clinic may have accepted it by now. */
export async function requestsOf(record: TokenObject, kinds: ListKind[] = ['pending', 'future']) {
  const { pending = [], future = [], now } = await fetchLists(record, kinds);
  const requests = [...pending, ...future, ...(now ? [now] : [])].filter(stands);
  return requests.map((request) => ({ ...request, token: record.token }));
}

/**
 * What the account has asked for as a new patient, at the doctors that `isMeant` knows. A clinic that accepts puts it
 * into a patient record: a new one, or one that the account had already.
 */
export async function newPatientsRequests(isMeant: (request: Pick<Appointment, 'hmo' | 'usertag'>) => boolean) {
  const waiting = await getAppointmentRequests();
  await FetchAccountDetails();
  await fetchUnknownPeople();
  const { Account, DoctorPatientsList } = store.getState();
  const records = Account.details.validTokenObjects.filter(({ token }) => {
    const doctor = DoctorPatientsList.doctors[DoctorPatientsList.data[token]?.doctor ?? ''];
    return doctor && isMeant(doctor);
  });
  const accepted = await Promise.all(records.map((record) => requestsOf(record, ['future'])));
  return [...accepted.flat(), ...waiting.filter(stands).filter(isMeant)];
}
