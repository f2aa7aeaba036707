import type { TokenObject } from '@/core/tokenObject';

import type { DoctorPatientsListState } from '../types';

type Known = Pick<DoctorPatientsListState, 'data' | 'doctors' | 'patients'>;
type ByID = Record<string, unknown>;

/** The records with the names and pictures of both sides, as far as they are known. @unused */
export const grabTokensWithDetails = ({ data, doctors, patients }: Known, tokens: TokenObject[] = []) =>
  tokens.map((record) => {
    const entry = data[record.token];
    const doctor = entry && doctors[entry.doctor];
    const patient = entry && patients[entry.patient];
    return {
      ...record,
      ...(doctor && { doctorName: doctor.displayname, doctorProfileURL: doctor.profile_url }),
      ...(patient && { patientName: patient.displayname, patientProfileURL: patient.profile_url }),
    };
  });

/**
 * The ids of the doctors with whom the account has a record that is not merged, then those of other doctors.
 * @unused
 */
export function getDoctorsList(
  tokens: TokenObject[] = [],
  data: Known['data'] = {},
  doctors: Known['doctors'] = {},
  merged: ByID = {},
  others: ByID = {},
): string[] {
  const ids = tokens
    .filter(({ verified }) => verified)
    .map(({ token }) => data[token]?.doctor)
    .filter((id) => id !== undefined)
    .filter((id) => Object.values(doctors[id]?.patients ?? {}).some((token) => !(token in merged)));
  return [...new Set(ids), ...Object.keys(others).filter((id) => !(id in doctors))];
}

/**
 * The records that an older version of the app left, that have a known doctor and that the account doesn't hold.
 * @unused
 */
export function getMigrationTokens(
  saved: Record<string, { doctor: string }> = {},
  doctors: ByID = {},
  savedDoctors: ByID = {},
  held: TokenObject[] = [],
): string[] {
  const heldTokens = new Set(held.map(({ token }) => token));
  return Object.entries(saved)
    .filter(([token, { doctor }]) => (doctor in doctors || doctor in savedDoctors) && !heldTokens.has(token))
    .map(([token]) => token);
}
