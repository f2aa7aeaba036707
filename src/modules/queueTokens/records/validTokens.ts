import { store } from '@/core/store/store';
import type { TokenObject } from '@/core/tokenObject';
import { _getTokensArrPK, validTokensFilter as isValidRecord } from '@/modules/accounts/tokens';

type MergedRecords = Record<string, unknown>;

const isUsable = (patientRecord: TokenObject, mergedRecords: MergedRecords) =>
  isValidRecord(patientRecord) && !Object.hasOwn(mergedRecords, patientRecord.token);

const getAccountRecords = () => store.getState().Account.details.tokens;
const getMergedRecords = (): MergedRecords => store.getState().DoctorPatientsList.merged;

/** Returns the account's valid patient records (a patient's data at one doctor), except those that were merged. */
export const _getValidTokens = (patientRecords = getAccountRecords(), mergedRecords = getMergedRecords()) =>
  patientRecords.filter((patientRecord) => isUsable(patientRecord, mergedRecords));

/** Returns the usable patient records, as a list and by token. @unused */
export const getValidTokensArrPK = (patientRecords?: TokenObject[], mergedRecords?: MergedRecords) =>
  _getTokensArrPK(_getValidTokens(patientRecords, mergedRecords));

/**
 * Returns the unusable patient records, as a list and by token. A record is unusable if it was merged, if it isn't
 * verified or if it has no access token.
 */
export const getUnverfiedTokensArrPK = (patientRecords = getAccountRecords(), mergedRecords = getMergedRecords()) =>
  _getTokensArrPK(patientRecords, (patientRecord) => !isUsable(patientRecord, mergedRecords));

/** Whether the account has a valid patient record with this token. */
export const hasSpecificToken = (token = ''): boolean =>
  Object.hasOwn(store.getState().Account.details.validTokenObjectsByToken, token);

/** Returns the number of patient records whose details are in the store. @unused */
export const hasTokens = (): number => Object.keys(store.getState().DoctorPatientsList.data).length;

/** Returns when the patient gave consent for a patient record, or `undefined` without a consent. @unused */
export const hasConsent = (
  token: string,
  consents: Record<string, string> = store.getState().DoctorPatientsList.consents,
): string | undefined => consents[token];
