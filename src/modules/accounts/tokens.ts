import type { TokenObject } from '@/core/tokenObject';

/** A record is valid once the account has proven its right to it and holds its credential. */
export const validTokensFilter = ({ token, verified, accesstoken }: TokenObject) =>
  Boolean(token && verified === true && accesstoken);

/** The valid records in order, and by token; of several with one token the first counts. */
export function getValidTokensGrouped(tokens: readonly (TokenObject | null)[] = []) {
  const first = new Map<string, TokenObject>();
  for (const record of tokens) {
    if (record && validTokensFilter(record) && !first.has(record.token)) first.set(record.token, record);
  }
  return { validTokenObjects: [...first.values()], validTokenObjectsByToken: Object.fromEntries(first) };
}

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

/** Hides the middle of a mobile number. */
export const mobilenumberMasker = (text = '') =>
  text.replace(/(\+?\d{3})(\d+)(\d{4})/g, (_, start: string, middle: string, end: string) =>
    [start, '*'.repeat(middle.length), end].join(''),
  );
