import { store } from '@/core/store/store';
import type { TokenObject } from '@/core/tokenObject';
import { FetchAccountDetails } from '@/modules/accounts/details';
import { fetchMissingDetails } from '@/modules/queueTokens/provider/useDetailsRefresh';

import { isCancelledOrMoved } from './groups/stages';
import { fetchAndStoreLists, getAppointmentRequests, type ListName } from './lists';
import type { Appointment } from './types';

// If the response to a booking gets lost, these functions help to find out whether the back end has saved the booking.

function isActive(appointment: Appointment): boolean {
  const isAppointmentOver = appointment.status === 'Complete' || appointment.status === 'NoShow';
  return !isAppointmentOver && !isCancelledOrMoved(appointment);
}

/** Fetches the active booking requests of a patient record, and the appointments that the clinic has accepted. */
export async function fetchActiveRequests(patientRecord: TokenObject, listNames: ListName[] = ['pending', 'future']) {
  const { pending = [], future = [], now } = await fetchAndStoreLists(patientRecord, listNames);
  const todaysAppointments = now ? [now] : [];
  const activeAppointments = [...pending, ...future, ...todaysAppointments].filter(isActive);
  return activeAppointments.map((appointment) => ({ ...appointment, token: patientRecord.token }));
}

/**
 * Fetches the active booking requests of new patients, for the doctors that `isDoctorIncluded` selects. A request
 * becomes an appointment when the doctor accepts it, so the result contains appointments too.
 */
export async function fetchNewPatientRequests(
  isDoctorIncluded: (doctor: Pick<Appointment, 'hmo' | 'usertag'>) => boolean,
) {
  const newRequests = await getAppointmentRequests();
  // When a doctor accepts a request, the back end creates a patient record, so check for new records.
  await FetchAccountDetails();
  await fetchMissingDetails();
  const { Account, DoctorPatientsList } = store.getState();
  const patientRecords = Account.details.validTokenObjects.filter(({ token }) => {
    const doctorId = DoctorPatientsList.data[token]?.doctor ?? '';
    const doctor = DoctorPatientsList.doctors[doctorId];
    return doctor && isDoctorIncluded(doctor);
  });
  const appointmentLists = await Promise.all(
    patientRecords.map((patientRecord) => fetchActiveRequests(patientRecord, ['future'])),
  );
  const activeRequests = newRequests.filter(isActive).filter(isDoctorIncluded);
  return [...appointmentLists.flat(), ...activeRequests];
}
