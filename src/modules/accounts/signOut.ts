import { refreshFCMToken } from '@/core/deviceToken';
import { setEnvironment } from '@/core/requests/apiBase';
import { abortAllRequests, REQUEST_ALLOW_CONFIG } from '@/core/requests/requests';
import { store } from '@/core/store/store';
import { wait } from '@/core/waits';

import { Account } from './slice';

let leaving = false;

/**
 * Signs out on this phone, with or without a connection: letting go of the phone's push address gets a second and is
 * tried again later. Every slice of the store starts anew; only the reason stays.
 */
export async function AccountLogout(status = ''): Promise<void> {
  if (leaving) return;
  leaving = true;
  REQUEST_ALLOW_CONFIG.allowed = false;
  abortAllRequests();
  await Promise.race([refreshFCMToken().catch(() => {}), wait(1000)]);
  setEnvironment('production');
  store.dispatch(Account.logout(status));
  leaving = false;
}
