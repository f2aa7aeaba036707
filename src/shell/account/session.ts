import { getCurrentTime, isServerTimeKnown } from '@/core/clock';
import { utc_isOverXMinutes } from '@/core/dates/staleness';
import { runAfterInteractions } from '@/core/hooks/runAfterInteractions';
import { setEnvironment } from '@/core/requests/apiBase';
import { REQUEST_ALLOW_CONFIG } from '@/core/requests/requests';
import { isTestAccount } from '@/core/requests/testAccount';
import { getServerTime } from '@/core/serverTime';
import { storage } from '@/core/storage';
import { store } from '@/core/store/store';
import { LOGOUT_STATUS } from '@/modules/accounts/constants';
import { FetchAccountDetails } from '@/modules/accounts/details';
import { ENDPOINTS } from '@/modules/accounts/endpoints';
import { AccountLogout } from '@/modules/accounts/signOut';
import { Account } from '@/modules/accounts/slice';
import { deleteLocalFiles } from '@/modules/files/local/localFiles';
import { cancelAllNotifications } from '@/platform/notifications/localNotifications';
import { setSessionTag, setSessionUser, startNewSession } from '@/platform/reports/sessionAnalytics';

import { registerFCMToAccount } from '../notifications/registerFCMToAccount';

/** A session ends this long after its access token has expired. */
const gracePeriodMs = 5 * 60_000;

/**
 * `tokenExpiry` is a Unix time in seconds, or 0 if the access token never expires. Returns false while the server's
 * time is unknown, because the phone's clock can be wrong.
 */
export function hasExpired(tokenExpiry: number): boolean {
  const canExpire = tokenExpiry > 0;
  if (!canExpire || !isServerTimeKnown()) return false;
  const sessionEnd = tokenExpiry * 1000 + gracePeriodMs;
  return sessionEnd < getCurrentTime().valueOf();
}

/** The time of the last fetch in `handleForbidden`, in milliseconds. */
let lastCheckTime = 0;
const minMinutesBetweenChecks = 1;

/**
 * Call this when the back end rejects the access token. Fetches the account's details at most once a minute. This
 * request signs the patient out if the session has ended.
 */
export function handleForbidden(url: string): void {
  const isDetailsRequest = url === ENDPOINTS.accountDetails;
  if (isDetailsRequest || !utc_isOverXMinutes(lastCheckTime, minMinutesBetweenChecks)) return;
  lastCheckTime = Date.now();
  FetchAccountDetails().catch(() => {});
}

/**
 * Signs the patient out if the session has expired. If not, selects the back end for this account, and registers the
 * phone for the account's push messages.
 */
export function endOrContinueSession(): void {
  const { accessToken, tokenExpiry, details } = store.getState().Account;
  if (!accessToken) return;
  if (hasExpired(tokenExpiry)) {
    void AccountLogout(LOGOUT_STATUS.expired);
    return;
  }
  setEnvironment(isTestAccount(details.mobilenumber) ? 'staging' : 'production');
  registerFCMToAccount();
}

/** Removes the last account's data from the phone, but keeps the reason for the sign-out. */
export function clearAccountData(): void {
  // This entry contains the insurer whose health card the patient has used to sign in.
  storage.remove('HMODirect_LOGIN');
  // The last account may have been the test account, which uses the staging environment.
  setEnvironment('production');
  store.dispatch(Account.logout(store.getState().Account.logoutStatus));
  // Allow the requests that `AccountLogout` has blocked.
  REQUEST_ALLOW_CONFIG.allowed = true;
  runAfterInteractions(() => deleteLocalFiles());
  // The next user must not see the notifications, because they contain names of doctors and quotes from messages.
  runAfterInteractions(() => cancelAllNotifications().catch(() => {}));
  // Fetch the server's time again, because `Account.logout` has removed it from the store.
  runAfterInteractions(() => getServerTime().catch(() => {}));
}

/**
 * Starts a new session in the session analytics. The session's user is the account, or this installation if nobody is
 * signed in.
 */
export async function startAnalyticsSession(): Promise<void> {
  await startNewSession();
  const { Account: account, System } = store.getState();
  void setSessionUser(account.accountId || System.uuid);
  void setSessionTag('isLoggedIn', account.accountId ? 'yes' : 'no');
}
