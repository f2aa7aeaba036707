import { store } from '@/core/store/store';
import type { TokenObject } from '@/core/tokenObject';
import { FetchAccountDetails } from '@/modules/accounts/details';
import { fetchUnknownPeople } from '@/modules/queueTokens/provider/useDetailsRefresh';

import { isCancelledOrMoved } from './groups/stages';
import { fetchAndStoreLists, getAppointmentRequests, type ListKind } from './lists';
import type { Appointment } from './types';

// After a lost response, these functions find out whether the back end has received a booking request.

const isActive = (record: Appointment) =>
  !isCancelledOrMoved(record) && record.status !== 'Complete' && record.status !== 'NoShow';

/** Fetches the active booking requests of a patient record, and the appointments that the clinic has accepted. */
export async function fetchActiveRequests(record: TokenObject, kinds: ListKind[] = ['pending', 'future']) {
  const { pending = [], future = [], now } = await fetchAndStoreLists(record, kinds);
  const requests = [...pending, ...future, ...(now ? [now] : [])].filter(isActive);
  return requests.map((request) => ({ ...request, token: record.token }));
}

/**
 * Fetches the active booking requests as a new patient, at the doctors that pass the filter. Once the clinic accepts a
 * request, it moves to a patient record, which may be new. So the patient records of these doctors are searched, too.
 */
export async function fetchNewPatientRequests(
  isDoctorIncluded: (request: Pick<Appointment, 'hmo' | 'usertag'>) => boolean,
) {
  const newRequests = await getAppointmentRequests();
  await FetchAccountDetails();
  await fetchUnknownPeople();
  const { Account, DoctorPatientsList } = store.getState();
  const records = Account.details.validTokenObjects.filter(({ token }) => {
    const doctorId = DoctorPatientsList.data[token]?.doctor ?? '';
    const doctor = DoctorPatientsList.doctors[doctorId];
    return doctor && isDoctorIncluded(doctor);
  });
  const acceptedRequests = await Promise.all(records.map((record) => fetchActiveRequests(record, ['future'])));
  return [...acceptedRequests.flat(), ...newRequests.filter(isActive).filter(isDoctorIncluded)];
}
