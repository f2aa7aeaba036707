import { useAppSelector } from '@/core/store/useAppSelector';

import { getActivePatients, getDistinctPatientName, type NameForm } from './patientNames';
import type { AnyPerson } from './userMaker';

/**
 * Returns a short name of the patient that no other patient of the account has, such as "Maria". If `shortestForm` is
 * "wholeName", returns at least "Maria Teresa Santos".
 */
export function usePatientName(patient: AnyPerson = {}, shortestForm?: NameForm): string {
  const patients = useAppSelector((state) => state.DoctorPatientsList.patients);
  const mergedRecords = useAppSelector((state) => state.DoctorPatientsList.merged);
  const bookingRequests = useAppSelector((state) => state.EventsList.newRequestsData);
  const activePatients = getActivePatients({ patients, merged: mergedRecords });
  // Each booking request contains its patient's name, in the same fields as a patient.
  const allPatients: AnyPerson[] = [...activePatients, ...Object.values(bookingRequests)];
  return getDistinctPatientName(allPatients, patient, shortestForm);
}
