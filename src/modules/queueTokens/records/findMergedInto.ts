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
  const mergedRecord = summarizeRecord(state, token);
  if (!isMerged(token) || !mergedRecord.birthday) return undefined;

  const otherTokens = Object.keys(state.data).filter((otherToken) => otherToken !== token);
  const otherRecords = otherTokens.map((otherToken) => summarizeRecord(state, otherToken));
  const similarRecords = otherRecords.filter(
    ({ doctorSexAndBirthday }) => doctorSexAndBirthday === mergedRecord.doctorSexAndBirthday,
  );
  // If the baby has a twin, the app can't tell whether a similar record belongs to the baby or to the twin.
  if (mergedRecord.isUnnamedBaby && mayHaveTwin(mergedRecord, similarRecords)) return undefined;

  const unmergedRecords = similarRecords.filter((similarRecord) => !isMerged(similarRecord.token));
  const candidates = unmergedRecords.filter((unmergedRecord) => hasMatchingName(mergedRecord, unmergedRecord));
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
    doctorSexAndBirthday: [doctor, gender, birthday].join(),
  };
}

function hasMatchingName(mergedRecord: RecordSummary, unmergedRecord: RecordSummary): boolean {
  if (unmergedRecord.firstName === mergedRecord.firstName) return true;
  // The record of a newborn called "Baby Boy" can be merged into a record with the baby's real name.
  return mergedRecord.isUnnamedBaby && !unmergedRecord.isUnnamedBaby;
}

/** `similarRecords` includes merged records, because they can also belong to a twin. */
function mayHaveTwin(unnamedBaby: RecordSummary, similarRecords: RecordSummary[]): boolean {
  // Such as "baby boy a", "baby boy 1", "baby boy ii" or "baby boy twin".
  const hasTwinName = /\b(\w|ii|twin)\b/.test(unnamedBaby.firstName);
  if (hasTwinName) return true;
  const namesInOtherRecords = new Set(similarRecords.map(({ firstName }) => firstName));
  // One other name can be the baby's later name, but several names mean that there is a twin.
  return namesInOtherRecords.size > 1;
}
