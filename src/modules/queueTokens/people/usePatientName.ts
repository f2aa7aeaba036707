import { useAppSelector } from '@/core/store/useAppSelector';

import { getCurrentPatients, getDistinctPatientName, type NameForm } from './patientNames';
import type { AnyPerson } from './userMaker';

/**
 * Returns a short name of the patient that no other patient of the account has, such as "Maria" for Maria Teresa
 * Santos. The name is never shorter than `shortestForm`.
 */
export function usePatientName(patient: AnyPerson = {}, shortestForm?: NameForm): string {
  const patients = useAppSelector((state) => state.DoctorPatientsList.patients);
  const mergedRecords = useAppSelector((state) => state.DoctorPatientsList.merged);
  const bookingRequests = useAppSelector((state) => state.EventsList.newRequestsData);
  const currentPatients = getCurrentPatients({ patients, merged: mergedRecords });
  // A booking request contains the name of its patient.
  const allPatients = [...currentPatients, ...Object.values(bookingRequests)];
  return getDistinctPatientName(allPatients, patient, shortestForm);
}
