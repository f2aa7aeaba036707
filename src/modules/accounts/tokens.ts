import type { TokenObject } from '@/core/tokenObject';

/** A record is valid once the account has proven its right to it and holds its credential. */
export const validTokensFilter = ({ token, verified, accesstoken }: TokenObject) =>
  Boolean(token && verified === true && accesstoken);

type Filter = (record: TokenObject) => boolean;

/** The records that pass, in order, and by token; of several with one token the first counts. */
function accountTokensSeparator(
  tokens: readonly (TokenObject | null)[],
  filter: Filter,
): [TokenObject[], Record<string, TokenObject>] {
  const first = new Map<string, TokenObject>();
  for (const record of tokens) {
    if (record && filter(record) && !first.has(record.token)) first.set(record.token, record);
  }
  return [[...first.values()], Object.fromEntries(first)];
}

export function getValidTokensGrouped(tokens: readonly (TokenObject | null)[] = []) {
  const [validTokenObjects, validTokenObjectsByToken] = accountTokensSeparator(tokens, validTokensFilter);
  return { validTokenObjects, validTokenObjectsByToken };
}

/** All records that pass, and by token; there the last one counts. */
export function _getTokensArrPK(tokens: TokenObject[], filter: Filter = () => true) {
  const tokenObjects = tokens.filter(filter);
  return { tokenObjects, tokenObjectsPK: Object.fromEntries(tokenObjects.map((record) => [record.token, record])) };
}

/** The token of a record; empty for whatever is none. @unused */
export const getRawPatientToken = (record: unknown): string => (record as TokenObject | undefined | null)?.token || '';

/** The records that are of no more use: those that the clinic has merged into others, and the half proven ones. */
export const getArchivedOrMergedTokens = (records: TokenObject[], merged: Record<string, unknown>) =>
  records.filter(
    ({ token, verified, accesstoken }) =>
      Object.hasOwn(merged, token) || (verified ? accesstoken == null : Boolean(accesstoken)),
  );

const standing = ({ token, verified, accesstoken }: TokenObject) => `${token} ${verified} ${Boolean(accesstoken)}`;

/** Whether two lists hold the same records in the same standing, in any order. */
export function isAllSame(a: TokenObject[] | undefined, b: TokenObject[] | undefined): boolean {
  if (a?.length !== b?.length || !a || !b) return false;
  const known = new Set(b.map(standing));
  return a.every((record) => known.has(standing(record)));
}

/** The former list as long as the new one says the same, so that nothing is worked out anew. @unused */
export const compareTokens = <Tokens extends TokenObject[] | undefined>(former: Tokens, next: Tokens): Tokens =>
  isAllSame(next, former) ? former : next;

/** Hides the middle of a mobile number. */
export const mobilenumberMasker = (text = '') =>
  text.replace(/(\+?\d{3})(\d+)(\d{4})/g, (_, start: string, middle: string, end: string) =>
    [start, '*'.repeat(middle.length), end].join(''),
  );
