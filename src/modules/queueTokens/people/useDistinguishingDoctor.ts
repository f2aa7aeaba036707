import type { PatientRecord } from '../types';
import { getTokenOfPatient } from './patientKey';
import { isSamePerson } from './patientNames';
import { useDoctorAndPatient } from './useDoctorAndPatient';

/** Where several of these records are about one person, the name of the doctor who keeps this one. */
export function useDistinguishingDoctor(records: PatientRecord[], record?: PatientRecord): string | undefined {
  const { doctor } = useDoctorAndPatient(getTokenOfPatient(record?.id ?? ''));
  const isThereTwice = record && records.some((other) => other.id !== record.id && isSamePerson(other, record));
  return isThereTwice ? doctor?.displayname : undefined;
}
