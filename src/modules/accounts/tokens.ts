import type { TokenObject } from '@/core/tokenObject';

/**
 * A patient record (a patient's data at one doctor) is valid if the patient has verified it and the account has its
 * access token.
 */
export const validTokensFilter = ({ token, verified, accesstoken }: TokenObject) =>
  Boolean(token && verified === true && accesstoken);

type RecordFilter = (patientRecord: TokenObject) => boolean;

/** Returns the matching records as a list and by token. Skips a record if an earlier one has the same token. */
function accountTokensSeparator(
  patientRecords: readonly (TokenObject | null)[],
  filter: RecordFilter,
): [TokenObject[], Record<string, TokenObject>] {
  const recordsByToken = new Map<string, TokenObject>();
  for (const patientRecord of patientRecords) {
    if (!patientRecord || !filter(patientRecord)) continue;
    if (!recordsByToken.has(patientRecord.token)) recordsByToken.set(patientRecord.token, patientRecord);
  }
  return [[...recordsByToken.values()], Object.fromEntries(recordsByToken)];
}

export function getValidTokensGrouped(patientRecords: readonly (TokenObject | null)[] = []) {
  const [validTokenObjects, validTokenObjectsByToken] = accountTokensSeparator(patientRecords, validTokensFilter);
  return { validTokenObjects, validTokenObjectsByToken };
}

/** If several records have the same token, `tokenObjectsPK` only contains the last of them. */
export function _getTokensArrPK(patientRecords: TokenObject[], filter: RecordFilter = () => true) {
  const tokenObjects = patientRecords.filter(filter);
  const tokenObjectsPK = Object.fromEntries(tokenObjects.map((patientRecord) => [patientRecord.token, patientRecord]));
  return { tokenObjects, tokenObjectsPK };
}

/** @unused */
export const getRawPatientToken = (patientRecord: unknown): string =>
  (patientRecord as TokenObject | undefined | null)?.token || '';

/** A record is archived if it is verified but has no access token, or has an access token but isn't verified. */
function isArchived({ verified, accesstoken }: TokenObject): boolean {
  // A verified record with the access token '' isn't archived.
  if (verified) return accesstoken == null;
  return Boolean(accesstoken);
}

/**
 * Returns the patient records that the patient can no longer use, because they are archived or merged into other
 * records.
 */
export const getArchivedOrMergedTokens = (patientRecords: TokenObject[], mergedRecords: Record<string, unknown>) =>
  patientRecords.filter((patientRecord) => {
    const isMerged = Object.hasOwn(mergedRecords, patientRecord.token);
    return isMerged || isArchived(patientRecord);
  });

/** Leaves out the access token itself, because a replaced access token doesn't change the status of the record. */
const createStatusKey = ({ token, verified, accesstoken }: TokenObject) =>
  `${token} ${verified} ${Boolean(accesstoken)}`;

/** Whether both lists contain the same patient records with the same status, in any order. */
export function isAllSame(a: TokenObject[] | undefined, b: TokenObject[] | undefined): boolean {
  if (!a || !b || a.length !== b.length) return false;
  const statusKeysInB = new Set(b.map(createStatusKey));
  return a.every((patientRecord) => statusKeysInB.has(createStatusKey(patientRecord)));
}

/**
 * Returns the previous list if the new list contains the same patient records, so that results computed from the
 * previous list stay valid.
 * @unused
 */
export const compareTokens = <Tokens extends TokenObject[] | undefined>(previousTokens: Tokens, tokens: Tokens) =>
  isAllSame(tokens, previousTokens) ? previousTokens : tokens;

/** Replaces the middle digits of a mobile number with asterisks. */
export const mobilenumberMasker = (mobileNumber = '') =>
  mobileNumber.replace(
    /(\+?\d{3})(\d+)(\d{4})/g,
    (_, start: string, middle: string, end: string) => start + '*'.repeat(middle.length) + end,
  );
