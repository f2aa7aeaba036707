import type { StoredPatient } from '../types';
import { getTokenFromPatientKey } from './patientKey';
import { isSamePerson } from './patientNames';
import { useDoctorAndPatient } from './useDoctorAndPatient';

/**
 * Returns the doctor's name to show beside the patient's name if the list contains the same person more than once. A
 * person can have patient records at several doctors.
 */
export function useDistinguishingDoctorName(patients: StoredPatient[], patient?: StoredPatient): string | undefined {
  const patientKey = patient?.id ?? '';
  const recordToken = getTokenFromPatientKey(patientKey);
  const { doctor } = useDoctorAndPatient(recordToken);
  if (!patient) return undefined;
  const otherPatients = patients.filter(({ id: otherPatientKey }) => otherPatientKey !== patientKey);
  const isListedTwice = otherPatients.some((otherPatient) => isSamePerson(otherPatient, patient));
  return isListedTwice ? doctor?.displayname : undefined;
}
