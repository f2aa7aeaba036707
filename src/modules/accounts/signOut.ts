import { refreshFCMToken } from '@/core/deviceToken';
import { setEnvironment } from '@/core/requests/apiBase';
import { abortAllRequests, REQUEST_ALLOW_CONFIG } from '@/core/requests/requests';
import { store } from '@/core/store/store';
import { wait } from '@/core/waits';

import { Account } from './slice';

const maxTokenDeletionMs = 1000;

let isSigningOut = false;

/**
 * Signs out on this phone, even without a connection. Waits up to a second until the push token is deleted. If that
 * takes longer or fails, the token is deleted later. Then resets the store, which only keeps the `status`: the reason
 * why the account was signed out.
 */
export async function AccountLogout(status = ''): Promise<void> {
  if (isSigningOut) return;
  isSigningOut = true;
  // Block all requests to the back end. After the `logout` action below, `AccountChecker` clears the account's data and
  // then allows requests again.
  REQUEST_ALLOW_CONFIG.allowed = false;
  abortAllRequests();
  // The push service deletes the push token, not the back end, so this works although requests are blocked.
  await Promise.race([refreshFCMToken().catch(() => {}), wait(maxTokenDeletionMs)]);
  // Signing in with the test account selects the staging environment, so switch back.
  setEnvironment('production');
  store.dispatch(Account.logout(status));
  isSigningOut = false;
}
