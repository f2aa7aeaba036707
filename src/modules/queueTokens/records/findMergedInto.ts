import { calendarDateFormat } from '@/core/dates/patterns';
import { toPhil } from '@/core/dates/philippineTime';
import { normalizeText } from '@/core/text';

import type { DoctorPatientsListState } from '../types';

type RecordsState = Pick<DoctorPatientsListState, 'merged' | 'data' | 'patients'>;

/**
 * Returns the token of the patient record into which the clinic has merged the given record. The back end doesn't
 * return this token. So this function looks for a record at the same doctor whose patient has the same birthday, sex
 * and first name. Returns `undefined` if there is no such record, or more than one.
 *
 * The app can't tell archived records from merged ones. But an archived record usually has no such similar record.
 */
export function findMergedInto(state: RecordsState, token: string): string | undefined {
  const isMerged = (recordToken: string) => recordToken in state.merged;
  if (!isMerged(token)) return undefined;
  const mergedRecord = getComparedFields(state, token);
  if (!mergedRecord.birthday) return undefined;

  const otherTokens = Object.keys(state.data).filter((otherToken) => otherToken !== token);
  const otherRecords = otherTokens.map((otherToken) => getComparedFields(state, otherToken));
  const similarRecords = otherRecords.filter(
    ({ birthdaySexAndDoctor }) => birthdaySexAndDoctor === mergedRecord.birthdaySexAndDoctor,
  );
  // For a newborn without a name, don't choose a record that can belong to a twin.
  if (mergedRecord.isUnnamedBaby && mayHaveTwin(mergedRecord, similarRecords)) return undefined;

  const candidates = similarRecords.filter(
    (similarRecord) => !isMerged(similarRecord.token) && hasMatchingName(mergedRecord, similarRecord),
  );
  return candidates.length === 1 ? candidates[0]?.token : undefined;
}

type ComparedFields = ReturnType<typeof getComparedFields>;

/** Returns the fields that show whether two records belong to the same patient. */
function getComparedFields({ data, patients }: RecordsState, token: string) {
  const { doctor, patient: patientKey = '' } = data[token] ?? {};
  const { firstname: savedFirstName = '', gender, birthdate } = patients[patientKey] ?? {};
  const firstName = normalizeText(savedFirstName);
  const birthday = toPhil(birthdate, calendarDateFormat);
  return {
    token,
    firstName,
    birthday,
    isUnnamedBaby: /^baby\b/.test(firstName),
    birthdaySexAndDoctor: [birthday, gender, doctor].join(),
  };
}

function hasMatchingName(mergedRecord: ComparedFields, unmergedRecord: ComparedFields): boolean {
  if (unmergedRecord.firstName === mergedRecord.firstName) return true;
  // The record of a newborn called "Baby Boy" can be merged into a record with the baby's real name.
  return mergedRecord.isUnnamedBaby && !unmergedRecord.isUnnamedBaby;
}

/**
 * Whether the baby may have a twin. `similarRecords` are the other records with the same doctor, birthday and sex. Pass
 * merged records too, because the twin's record can also be merged.
 */
function mayHaveTwin(unnamedBaby: ComparedFields, similarRecords: ComparedFields[]): boolean {
  // Clinics call unnamed twins "baby boy a", "baby boy 1", "baby boy ii" or "baby boy twin", for example.
  const hasTwinName = /\b(\w|ii|twin)\b/.test(unnamedBaby.firstName);
  if (hasTwinName) return true;
  const similarRecordNames = new Set(similarRecords.map(({ firstName }) => firstName));
  // A single name can be this baby's real name. Of two names, one can be a twin's.
  return similarRecordNames.size > 1;
}
