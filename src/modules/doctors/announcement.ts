import { appConfig } from '@/core/config';
import { toISOString } from '@/core/dates/instants';
import { navigationRef } from '@/core/navigation/references';
import type { OpenRoute } from '@/core/navigation/returnTo';
import { waitForFocus } from '@/core/navigation/waitForFocus';
import { retryWithTimeout } from '@/core/reading/retry';
import { path } from '@/core/requests/path';
import { isOutage } from '@/core/requests/RequestFailure';
import { _head } from '@/core/requests/requests';
import { System } from '@/core/slices/system';
import { showError } from '@/core/snackbar/showMessage';
import { store } from '@/core/store/store';
import { ModalKeys } from '@/modules/modals/webView/constants';

/** The setting that holds when a doctor's announcement was last shown. */
const announcementSettingShouldRedirectKey = (usertag: string) => `announcement_${usertag}`;

/** Opens a doctor's announcement over the asking screen if there is one, and it is still wanted by then. */
export async function checkAndRedirect(usertag: string, asking: OpenRoute, isWanted = () => true): Promise<void> {
  try {
    const address = appConfig.apiURL + path`/doctor/${usertag}/announcement`;
    await retryWithTimeout(() => _head(address, { headers: { Authorization: '' } }));
  } catch (failure) {
    // It may say that the doctor is away.
    if (isOutage(failure)) showError('The announcement could not be loaded. Please try again.');
    return;
  }
  if (!(await waitForFocus(asking)) || !isWanted()) return;
  store.dispatch(System.updateSettings(announcementSettingShouldRedirectKey(usertag), toISOString()));
  navigationRef.navigate('Modal__WebView', { usertag, __modifierKey: ModalKeys.ProfileAnnouncement, url: '' });
}
