import type { StoredPatient } from '../types';
import { getTokenFromPatientKey } from './patientKey';
import { isSamePerson } from './patientNames';
import { useDoctorAndPatient } from './useDoctorAndPatient';

/**
 * A person can have patient records at several doctors. If the list contains the person of `patient` more than once,
 * returns the name of the doctor to whom this record belongs, so that it can be shown beside the patient's name.
 */
export function useDistinguishingDoctor(patients: StoredPatient[], patient?: StoredPatient): string | undefined {
  const token = getTokenFromPatientKey(patient?.id ?? '');
  const { doctor } = useDoctorAndPatient(token);
  if (!patient) return undefined;
  const otherPatients = patients.filter((otherPatient) => otherPatient.id !== patient.id);
  const isListedTwice = otherPatients.some((otherPatient) => isSamePerson(otherPatient, patient));
  return isListedTwice ? doctor?.displayname : undefined;
}
