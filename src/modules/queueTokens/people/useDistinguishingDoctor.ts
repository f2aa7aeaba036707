import type { StoredPatient } from '../types';
import { getTokenFromPatientKey } from './patientKey';
import { isSamePerson } from './patientNames';
import { useDoctorAndPatient } from './useDoctorAndPatient';

/**
 * If the list contains the same person several times, with patient records at different doctors, returns the name of
 * the patient's doctor. The name is shown beside the patient's name.
 */
export function useDistinguishingDoctor(patients: StoredPatient[], patient?: StoredPatient): string | undefined {
  const token = getTokenFromPatientKey(patient?.id ?? '');
  const { doctor } = useDoctorAndPatient(token);
  if (!patient) return undefined;
  const otherPatients = patients.filter((otherPatient) => otherPatient.id !== patient.id);
  const isListedTwice = otherPatients.some((otherPatient) => isSamePerson(otherPatient, patient));
  return isListedTwice ? doctor?.displayname : undefined;
}
