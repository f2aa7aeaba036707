import { ObservableValue } from '@/core/contextStore';
import { getFirebaseTokenWithTimeout } from '@/core/deviceToken';
import { logCrash } from '@/core/logging/logging';
import { createFreshFetcher } from '@/core/reading/createFreshFetcher';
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

import { ACCOUNT_DELETION, LOGCRASH_TAGS, LOGOUT_STATUS, RESULT_REMOVE_TOKEN } from './constants';
import { ENDPOINTS } from './endpoints';
import { getPatientRecord } from './patientRecord';
import { detailsResponseSchema } from './schemas';
import { AccountLogout } from './signOut';
import { Account } from './slice';
import { isAllSame } from './tokens';
import type { AccountDetails } from './types';

const pollTimeoutMs = 60_000;
const maxNewRecordAgeMs = 10_000;

const accountDetailsFetcher = createFreshFetcher({ repeatsOlderFetches: true });

/** Why the last request for the account's details failed. */
export const accountDetailsError = new ObservableValue<Partial<RequestFailure> | undefined>(undefined);

/** The access token with which the account's details were last fetched. Empty until the first fetch. */
let lastFetchToken = '';

const neverChanged = 0;
/** When a fetch last returned changed patient records. `pollForNewRecord` uses this time. */
let recordsChangedAt = neverChanged;

/** `retryWithTimeout` treats a rejection without a reason like an outage, and retries. */
const rejectForRetry = () => Promise.reject();

/** Signs out if the back end rejects the access token. */
function requestAccountDetails() {
  const defaultCredential = undefined;
  const noOptions = {};
  // Cancelling a request in flight would delay the patient records, and incoming calls can't ring without them.
  const cancelDuplicates = false;
  const fetchDetails = () =>
    _get(ENDPOINTS.accountDetails, defaultCredential, noOptions, cancelDuplicates).then(parseAs(detailsResponseSchema));
  const freshDetails = accountDetailsFetcher.fetchFresh(fetchDetails);
  return withCrashReport(LOGCRASH_TAGS.FetchAccountDetails, freshDetails).catch((failure) => {
    if (failure?.status === 403) {
      // If the account was deleted but the response was lost, the message "session expired" would be wrong.
      const hasUnconfirmedDeletion = isOutcomeUnknown(ACCOUNT_DELETION);
      void AccountLogout(hasUnconfirmedDeletion ? LOGOUT_STATUS.default : LOGOUT_STATUS.expired);
    }
    accountDetailsError.set(failure);
    throw failure;
  });
}

export async function FetchAccountDetails({ firstAttempt: mustReplaceRecords = false } = {}) {
  const accessToken = GetAccessToken();
  if (!accessToken) return rejectForRetry();
  const details = await requestAccountDetails();
  accountDetailsError.set(undefined);

  const isFirstFetch = lastFetchToken === '';
  const hasSignedInAgain = !isFirstFetch && accessToken !== lastFetchToken;
  lastFetchToken = accessToken;

  const { details: previousDetails } = store.getState().Account;
  let shouldKeepRecords: boolean;
  if (mustReplaceRecords || isFirstFetch || hasSignedInAgain) {
    // The stored records can contain expired access tokens. Replacing them doesn't count as a change.
    shouldKeepRecords = false;
    recordsChangedAt = neverChanged;
  } else if (isAllSame(details.tokens, previousDetails.tokens)) {
    shouldKeepRecords = true;
  } else {
    shouldKeepRecords = false;
    recordsChangedAt = Date.now();
  }
  store.dispatch(Account.updateAccountDetails({ ...details, bypassTokenCheck: shouldKeepRecords }));

  // After a new sign-in, `previousDetails` can belong to another account, so they don't show which records are new.
  if (!hasSignedInAgain) initializeCountsOfNewRecords(previousDetails);
  if (details.partnerhmo) store.dispatch(HMODirect.savePartnerMemberships(details.partnerhmo));
  return details;
}

function initializeCountsOfNewRecords(previousDetails: AccountDetails) {
  // `blockbooking` is only missing if the details have never been fetched. All records would then seem new.
  if (!previousDetails.blockbooking) return;
  const previousRecords = previousDetails.validTokenObjectsByToken;
  const newRecords = getValidAccountTokens().filter(({ token }) => !(token in previousRecords));
  initializeUnreadCounts(newRecords);
}

export async function getOrFetchRecord(patientToken?: string) {
  if (!getPatientRecord(patientToken)) await FetchAccountDetails();
  return getPatientRecord(patientToken);
}

/**
 * After a doctor has accepted a consultation, the app needs the new patient record to receive the doctor's call. The
 * promise resolves after the first fetch, even if the record is still missing and more fetches follow.
 */
export function pollForNewRecord(...patientTokens: string[]): Promise<void> {
  const pollingStart = Date.now();
  const hasNewRecord = () => {
    if (patientTokens.length > 0) return patientTokens.every((patientToken) => getPatientRecord(patientToken));
    // Another request may have fetched the new record shortly before the polling.
    const earliestChangeTime = pollingStart - maxNewRecordAgeMs;
    return recordsChangedAt > earliestChangeTime;
  };
  return new Promise((resolveAfterFirstFetch) => {
    const fetchAndCheck = async () => {
      // Later attempts call `resolveAfterFirstFetch` again, which has no effect.
      await FetchAccountDetails().finally(resolveAfterFirstFetch);
      if (!hasNewRecord()) return rejectForRetry();
    };
    retryWithTimeout(fetchAndCheck, pollTimeoutMs).catch(() => {});
  });
}

/** Call this after the back end has saved changes, so that the screens show them without another fetch. */
export function updateStoredAccount(changes: Partial<AccountDetails>) {
  // A request in flight may return the old details, so repeat that request.
  accountDetailsFetcher.repeatPendingFetches();
  const { details } = store.getState().Account;
  store.dispatch(Account.updateAccountDetails({ ...details, ...changes, bypassTokenCheck: true }));
}

export async function AccountRemovePatientToken(patientToken: string): Promise<void> {
  const url = ENDPOINTS.removePatientToken(patientToken);
  const errorReportLabel = patientToken;
  const pushToken = (await getFirebaseTokenWithTimeout(errorReportLabel)) || NO_PUSH_TOKEN;
  const request = _delete(url, undefined, { fcmtoken: pushToken });
  const response = await parseResponse(LOGCRASH_TAGS.AccountRemovePatientToken, request, resultResponseSchema);
  const isRemoved =
    response.result === RESULT_REMOVE_TOKEN.SUCCESS || response.result === RESULT_REMOVE_TOKEN.DOES_NOT_EXIST;
  if (!isRemoved) {
    logCrash(LOGCRASH_TAGS.AccountRemovePatientToken, 'RESULT_NOT_1')(response);
    return Promise.reject(response);
  }
  // A request in flight may still return the removed record, so repeat that request.
  accountDetailsFetcher.repeatPendingFetches();
  store.dispatch(Account.removeToken(patientToken));
  store.dispatch(DoctorPatientsList.removeToken(patientToken));
}
