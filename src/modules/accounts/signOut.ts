import { refreshFCMToken } from '@/core/deviceToken';
import { setEnvironment } from '@/core/requests/apiBase';
import { abortAllRequests, REQUEST_ALLOW_CONFIG } from '@/core/requests/requests';
import { store } from '@/core/store/store';
import { wait } from '@/core/waits';

import { Account } from './slice';

const maxTokenDeletionMs = 1000;

let isSigningOut = false;

/**
 * Signs out on this phone, even without a connection. If the push token can't be deleted within a second, it is deleted
 * later.
 */
export async function AccountLogout(reason = ''): Promise<void> {
  if (isSigningOut) return;
  isSigningOut = true;
  // Block all requests to the back end until `AccountChecker` has cleared the account's data.
  REQUEST_ALLOW_CONFIG.allowed = false;
  abortAllRequests();
  // `refreshFCMToken` deletes the push token. It doesn't use the back end, so it works although requests are blocked.
  const tokenDeletion = refreshFCMToken().catch(() => {});
  await Promise.race([tokenDeletion, wait(maxTokenDeletionMs)]);
  // Signing in with the test account selects the staging environment, so switch back.
  setEnvironment('production');
  store.dispatch(Account.logout(reason));
  isSigningOut = false;
}
