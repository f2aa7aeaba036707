import { store } from '@/core/store/store';
import type { TokenObject } from '@/core/tokenObject';
import { _getTokensArrPK, validTokensFilter as isValid } from '@/modules/accounts/tokens';

type ByToken = Record<string, unknown>;

/** A record that the clinic has put together with another one is of no more use, valid or not. */
const validTokensFilter = (merged: ByToken) => (record: TokenObject) =>
  isValid(record) && !Object.hasOwn(merged, record.token);

const ownTokens = () => store.getState().Account.details.tokens;
const knownMerged = () => store.getState().DoctorPatientsList.merged;

/** The account's records that can be used, in order. */
export const _getValidTokens = (tokens = ownTokens(), merged: ByToken = knownMerged()) =>
  tokens.filter(validTokensFilter(merged));

/** @unused */
export const getValidTokensArrPK = (tokens?: TokenObject[], merged?: ByToken) =>
  _getTokensArrPK(_getValidTokens(tokens, merged));

/** The others: merged, not verified or without a credential. */
export function getUnverfiedTokensArrPK(tokens = ownTokens(), merged: ByToken = knownMerged()) {
  const canBeUsed = validTokensFilter(merged);
  return _getTokensArrPK(tokens, (record) => !canBeUsed(record));
}

/** Whether the account may act for this record. */
export const hasSpecificToken = (token = ''): boolean =>
  Object.hasOwn(store.getState().Account.details.validTokenObjectsByToken, token);

/** Of how many records the details are known. @unused */
export const hasTokens = (): number => Object.keys(store.getState().DoctorPatientsList.data).length;

/** When the patient consented for a record, if so. @unused */
export const hasConsent = (
  token: string,
  consents: Record<string, string> = store.getState().DoctorPatientsList.consents,
): string | undefined => consents[token];
