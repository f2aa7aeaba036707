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

/** So long after its end an access token counts as expired. */
const grace = 5 * 60_000;

/**
 * The end is in seconds; 0 is none. The phone's own clock may be weeks off, so nothing is judged before the server's
 * time is known: until then its refusals tell.
 */
export const hasExpired = (end: number): boolean =>
  end > 0 && isServerTimeKnown() && end * 1000 + grace < getCurrentTime().valueOf();

let lastAsked = 0;

/** Any call may be the first to meet a session that the server has ended. The account's details tell whether it has. */
export function checkRefusal(url: string): void {
  if (url === ENDPOINTS.accountDetails || !utc_isOverXMinutes(lastAsked, 1)) return;
  lastAsked = Date.now();
  FetchAccountDetails().catch(() => {});
}

/** Signs out whose session has expired, and keeps in order what hangs on any other. */
export function checkSession(): void {
  const { accessToken, tokenExpiry, details } = store.getState().Account;
  if (!accessToken) return;
  if (hasExpired(tokenExpiry)) {
    void AccountLogout(LOGOUT_STATUS.expired);
    return;
  }
  setEnvironment(isTestAccount(details.mobilenumber) ? 'staging' : 'production');
  registerFCMToAccount();
}

/** Leaves nothing of the last account but the reason why it was signed out. */
export function clearAccountData(): void {
  storage.remove('HMODirect_LOGIN');
  setEnvironment('production');
  store.dispatch(Account.logout(store.getState().Account.logoutStatus));
  REQUEST_ALLOW_CONFIG.allowed = true;
  runAfterInteractions(() => deleteLocalFiles());
  // They name doctors and orders, and quote messages.
  runAfterInteractions(() => cancelAllNotifications().catch(() => {}));
  // It went with everything else.
  runAfterInteractions(() => getServerTime().catch(() => {}));
}

/** Lets session analytics begin anew for whoever uses the app now. */
export async function tagSession(): Promise<void> {
  await startNewSession();
  const { Account: account, System } = store.getState();
  void setSessionUser(account.accountId || System.uuid);
  void setSessionTag('isLoggedIn', account.accountId ? 'yes' : 'no');
}
