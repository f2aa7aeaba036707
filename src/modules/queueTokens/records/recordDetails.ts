import type { TokenObject } from '@/core/tokenObject';

import type { DoctorPatientsListState } from '../types';

type RecordsState = Pick<DoctorPatientsListState, 'data' | 'doctors' | 'patients'>;
type ById = Record<string, unknown>;

/** Adds the names and pictures of the doctor and the patient to patient records, if they are in the store. @unused */
export const grabTokensWithDetails = (
  { data: storedRecords, doctors, patients }: RecordsState,
  patientRecords: TokenObject[] = [],
) =>
  patientRecords.map((patientRecord) => {
    const storedRecord = storedRecords[patientRecord.token];
    const doctor = storedRecord && doctors[storedRecord.doctor];
    const patient = storedRecord && patients[storedRecord.patient];
    return {
      ...patientRecord,
      ...(doctor && { doctorName: doctor.displayname, doctorProfileURL: doctor.profile_url }),
      ...(patient && { patientName: patient.displayname, patientProfileURL: patient.profile_url }),
    };
  });

/**
 * Returns the ids of the doctors at whom the account has a patient record that wasn't merged. After them come the ids
 * of the additional doctors.
 * @unused
 */
export function getDoctorsList(
  patientRecords: TokenObject[] = [],
  storedRecords: RecordsState['data'] = {},
  doctors: RecordsState['doctors'] = {},
  mergedRecords: ById = {},
  additionalDoctors: ById = {},
): string[] {
  const hasUnmergedRecord = (doctorId: string) => {
    const doctorTokens = Object.values(doctors[doctorId]?.patients ?? {});
    return doctorTokens.some((token) => !(token in mergedRecords));
  };
  const verifiedRecords = patientRecords.filter(({ verified }) => verified);
  const doctorIds = verifiedRecords
    .map(({ token }) => storedRecords[token]?.doctor)
    .filter((doctorId) => doctorId !== undefined);
  const currentDoctorIds = doctorIds.filter(hasUnmergedRecord);
  const additionalDoctorIds = Object.keys(additionalDoctors).filter((doctorId) => !(doctorId in doctors));
  return [...new Set(currentDoctorIds), ...additionalDoctorIds];
}

/**
 * An older app version has saved copies of patient records. Returns the tokens of the copies whose doctor is in
 * the store, but whose record doesn't belong to the account.
 * @unused
 */
export function getMigrationTokens(
  legacyRecords: Record<string, { doctor: string }> = {},
  doctors: ById = {},
  legacyDoctors: ById = {},
  accountRecords: TokenObject[] = [],
): string[] {
  const accountTokens = new Set(accountRecords.map(({ token }) => token));
  const claimableRecords = Object.entries(legacyRecords).filter(([token, { doctor }]) => {
    const isDoctorKnown = doctor in doctors || doctor in legacyDoctors;
    return isDoctorKnown && !accountTokens.has(token);
  });
  return claimableRecords.map(([token]) => token);
}
