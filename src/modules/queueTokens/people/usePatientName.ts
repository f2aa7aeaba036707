import { useAppSelector } from '@/core/store/useAppSelector';

import { getDistinctPatientName, getPatientsOfUnmergedRecords, type NameForm } from './patientNames';
import type { AnyPerson } from './userMaker';

/**
 * Returns a short name of the patient that no other patient of the account has, such as "Maria" for Maria Teresa
 * Santos. Pass `shortestForm` to exclude shorter forms of the name, for example "wholeName" to exclude "Maria".
 */
export function usePatientName(patient: AnyPerson = {}, shortestForm?: NameForm): string {
  const patients = useAppSelector((state) => state.DoctorPatientsList.patients);
  const mergedRecords = useAppSelector((state) => state.DoctorPatientsList.merged);
  const bookingRequests = useAppSelector((state) => state.EventsList.newRequestsData);
  const patientsOfUnmergedRecords = getPatientsOfUnmergedRecords({ patients, merged: mergedRecords });
  // Include the patients in booking requests, so that the returned name differs from their names, too.
  const allPatients = [...patientsOfUnmergedRecords, ...Object.values(bookingRequests)];
  return getDistinctPatientName(allPatients, patient, shortestForm);
}
