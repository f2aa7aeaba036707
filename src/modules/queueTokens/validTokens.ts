import { store } from '@/core/store/store';
import type { TokenObject } from '@/core/tokenObject';
import { _getTokensArrPK, validTokensFilter } from '@/modules/accounts/tokens';

type ByToken = Record<string, unknown>;

/** A record that the clinic has put together with another one is of no more use, valid or not. */
const canBeUsed = (merged: ByToken) => (record: TokenObject) =>
  validTokensFilter(record) && !Object.hasOwn(merged, record.token);

const ownTokens = () => store.getState().Account.details.tokens;
const knownMerged = () => store.getState().DoctorPatientsList.merged;

/** The account's records that can be used, in order. */
export const _getValidTokens = (tokens = ownTokens(), merged: ByToken = knownMerged()) =>
  tokens.filter(canBeUsed(merged));

export const getValidTokensArrPK = (tokens?: TokenObject[], merged?: ByToken) =>
  _getTokensArrPK(_getValidTokens(tokens, merged));

/** The others: merged, not verified or without a credential. */
export function getUnverfiedTokensArrPK(tokens = ownTokens(), merged: ByToken = knownMerged()) {
  const isUsable = canBeUsed(merged);
  return _getTokensArrPK(tokens, (record) => !isUsable(record));
}

/** Whether the account may act for this record. */
export const hasSpecificToken = (token = ''): boolean =>
  Object.hasOwn(store.getState().Account.details.validTokenObjectsByToken, token);
