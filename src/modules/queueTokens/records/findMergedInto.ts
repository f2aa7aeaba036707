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
 * An archived record has the same status as a merged record, but wasn't merged into another record. Usually, the doctor
 * has no similar record then, so the function returns `undefined`.
 */
export function findMergedInto(state: RecordsState, token: string): string | undefined {
  const isMerged = (recordToken: string) => recordToken in state.merged;
  const mergedRecord = summarizeRecord(state, token);
  if (!isMerged(token) || !mergedRecord.birthday) return undefined;

  const otherTokens = Object.keys(state.data).filter((otherToken) => otherToken !== token);
  const otherRecords = otherTokens.map((otherToken) => summarizeRecord(state, otherToken));
  const similarRecords = otherRecords.filter(({ similarityKey }) => similarityKey === mergedRecord.similarityKey);
  // If the baby may have a twin, a similar record can be the twin's.
  if (mergedRecord.isUnnamedBaby && mayHaveTwin(mergedRecord, similarRecords)) return undefined;

  const currentRecords = similarRecords.filter((similarRecord) => !isMerged(similarRecord.token));
  const candidates = currentRecords.filter((currentRecord) => hasMatchingName(mergedRecord, currentRecord));
  return candidates.length === 1 ? candidates[0]?.token : undefined;
}

type RecordSummary = ReturnType<typeof summarizeRecord>;

function summarizeRecord({ data, patients }: RecordsState, token: string) {
  const { doctor, patient: patientKey = '' } = data[token] ?? {};
  const { firstname = '', gender, birthdate } = patients[patientKey] ?? {};
  const firstName = normalizeText(firstname);
  const birthday = toPhil(birthdate, calendarDateFormat);
  return {
    token,
    firstName,
    birthday,
    isUnnamedBaby: /^baby\b/.test(firstName),
    /** Equal for two records at the same doctor whose patients have the same sex and birthday. */
    similarityKey: [doctor, gender, birthday].join(),
  };
}

function hasMatchingName(mergedRecord: RecordSummary, currentRecord: RecordSummary): boolean {
  if (currentRecord.firstName === mergedRecord.firstName) return true;
  // The record of a newborn called "Baby Boy" can be merged into a record with the baby's real name.
  return mergedRecord.isUnnamedBaby && !currentRecord.isUnnamedBaby;
}

function mayHaveTwin(unnamedBaby: RecordSummary, similarRecords: RecordSummary[]): boolean {
  // Clinics call twins "Baby Boy A" or "Baby Boy II". `firstName` is in lower case.
  const hasTwinName = /\b(\w|ii|twin)\b/.test(unnamedBaby.firstName);
  if (hasTwinName) return true;
  // A single name can be this baby's real name. If there are two names, one of them must belong to another baby.
  const firstNames = new Set(similarRecords.map(({ firstName }) => firstName));
  return firstNames.size > 1;
}
