import { ObservableValue } from '@/core/contextStore';
import { getFirebaseTokenSoon } from '@/core/deviceToken';
import { logCrash } from '@/core/logging/logging';
import { createReadGuard } from '@/core/reading/createReadGuard';
import { retryWithTimeout } from '@/core/reading/retry';
import { GetAccessToken, getValidAccountTokens } from '@/core/requests/account';
import { NO_PUSH_TOKEN } from '@/core/requests/constants';
import { parseResponse, withCrashReport } from '@/core/requests/parseResponse';
import type { RequestFailure } from '@/core/requests/RequestFailure';
import { _delete, _get } from '@/core/requests/requests';
import { isOutcomeUnknown } from '@/core/requests/sendOnce';
import { parseAs } from '@/core/schemas/parseAs';
import { resultResponseSchema } from '@/core/schemas/results';
import { store } from '@/core/store/store';
import { HMODirect } from '@/modules/HMODirect/slice';
import { initializeUnreadCounts } from '@/modules/messaging/initializeUnreadCounts';
import { DoctorPatientsList } from '@/modules/queueTokens/doctorPatientsListSlice';

import { DELETION, LOGCRASH_TAGS, LOGOUT_STATUS, RESULT_REMOVE_TOKEN } from './constants';
import { ENDPOINTS } from './endpoints';
import { detailsResponseSchema } from './schemas';
import { AccountLogout } from './signOut';
import { Account } from './slice';
import { isAllSame } from './tokens';
import type { AccountDetails } from './types';
import { getValidRecord } from './validRecord';

/** These requests go side by side: a call can't ring before the first answer has come. */
const account = createReadGuard({ latestWins: true });

/** Why the account's details last didn't come in, whoever asked for them: `TokenData` asks again until they do. */
export const accountDetailsError = new ObservableValue<Partial<RequestFailure> | undefined>(undefined);

/** The session whose records came in since the app started: those stored before may have credentials that are over. */
let renewed = '';

/** When the account's records last changed since the sign-in, by the phone's clock. */
let changedAt = 0;

/** Fetches the account's details into the store. The first answer after a start always takes over the records. */
export async function FetchAccountDetails({ firstAttempt = false } = {}) {
  const session = GetAccessToken();
  if (!session) return Promise.reject();
  const ask = () => _get(ENDPOINTS.accountDetails, undefined, {}, false).then(parseAs(detailsResponseSchema));
  const details = await withCrashReport(LOGCRASH_TAGS.FetchAccountDetails, account.read(ask)).catch((failure) => {
    if (failure?.status === 403) {
      // The account may be gone, as the patient asked.
      const isDeleted = isOutcomeUnknown(DELETION);
      void AccountLogout(isDeleted ? LOGOUT_STATUS.default : LOGOUT_STATUS.expired);
    }
    accountDetailsError.set(failure);
    throw failure;
  });
  accountDetailsError.set(undefined);
  const { details: known } = store.getState().Account;
  // A sign-in finds none, or another account's.
  const hasKnown = Boolean(known.blockbooking) && (!renewed || session === renewed);
  const isFirst = firstAttempt || session !== renewed;
  renewed = session;
  const isSame = isAllSame(details.tokens, known.tokens);
  if (isFirst) changedAt = 0;
  else if (!isSame) changedAt = Date.now();
  store.dispatch(Account.updateAccountDetails({ ...details, bypassTokenCheck: !isFirst && isSame }));
  if (hasKnown)
    initializeUnreadCounts(getValidAccountTokens().filter(({ token }) => !(token in known.validTokenObjectsByToken)));
  if (details.partnerhmo) store.dispatch(HMODirect.savePartnerMemberships(details.partnerhmo));
  return details;
}

/** The account's entry for a patient record. Only who has asked the back end knows that the account doesn't hold it. */
export async function findRecord(token?: string) {
  if (!getValidRecord(token)) await FetchAccountDetails();
  return getValidRecord(token);
}

/**
 * For an accepted request, which brings a patient record: without it no call of that consultation rings. The account may
 * name it some moments later, so it is asked until it does, for a minute. Where nobody tells which record it is, one that
 * has just come counts. The promise is for the first answer alone.
 */
export function pollForNewRecord(...tokens: string[]): Promise<void> {
  const since = Date.now() - 10_000;
  const hasCome = () => (tokens.length ? tokens.every((token) => getValidRecord(token)) : changedAt > since);
  return new Promise((answered) => {
    const look = async () => {
      await FetchAccountDetails().finally(answered);
      return hasCome() || Promise.reject();
    };
    retryWithTimeout(look, 60_000).catch(() => {});
  });
}

/** Notes a change that the back end has accepted: it shows before the next fetch, and without a connection for it. */
export function updateStoredAccount(changed: Partial<AccountDetails>) {
  account.invalidate();
  const { details } = store.getState().Account;
  store.dispatch(Account.updateAccountDetails({ ...details, ...changed, bypassTokenCheck: true }));
}

/** Takes a patient record out of the account; it stays when the back end refuses. */
export async function AccountRemovePatientToken(token: string): Promise<void> {
  const address = ENDPOINTS.removePatientToken(token);
  const fcmtoken = (await getFirebaseTokenSoon(token)) || NO_PUSH_TOKEN;
  const request = _delete(address, undefined, { fcmtoken });
  const reply = await parseResponse(LOGCRASH_TAGS.AccountRemovePatientToken, request, resultResponseSchema);
  const { SUCCESS, DOES_NOT_EXIST } = RESULT_REMOVE_TOKEN;
  if (reply.result !== SUCCESS && reply.result !== DOES_NOT_EXIST) {
    logCrash(LOGCRASH_TAGS.AccountRemovePatientToken, 'RESULT_NOT_1')(reply);
    return Promise.reject(reply);
  }
  account.invalidate();
  store.dispatch(Account.removeToken(token));
  store.dispatch(DoctorPatientsList.removeToken(token));
}
