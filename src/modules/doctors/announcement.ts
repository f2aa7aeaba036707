import { appConfig } from '@/core/config';
import { toISOString } from '@/core/dates/instants';
import { navigationRef } from '@/core/navigation/references';
import type { OpenRoute } from '@/core/navigation/returnTo';
import { waitUntilFocusedOrClosed } from '@/core/navigation/waitUntilFocusedOrClosed';
import { retryWithTimeout } from '@/core/reading/retry';
import { path } from '@/core/requests/path';
import { isOutage } from '@/core/requests/RequestFailure';
import { _head } from '@/core/requests/requests';
import { System } from '@/core/slices/system';
import { showError } from '@/core/snackbar/showMessage';
import { store } from '@/core/store/store';
import { ModalKeys } from '@/modules/modals/webView/constants';

/**
 * Checks whether the doctor has an announcement. If so, waits until the screen of `route` is focused, and then opens
 * the announcement, unless `shouldStillOpen` returns false.
 */
export async function checkAndRedirect(usertag: string, route: OpenRoute, shouldStillOpen = () => true): Promise<void> {
  try {
    const announcementURL = appConfig.apiURL + path`/doctor/${usertag}/announcement`;
    // The empty value removes the patient's credential from the request.
    await retryWithTimeout(() => _head(announcementURL, { headers: { Authorization: '' } }));
  } catch (error) {
    // An error means that the doctor has no announcement, unless the request failed because of an outage.
    const mayHaveAnnouncement = isOutage(error);
    if (mayHaveAnnouncement) showError('The announcement could not be loaded. Please try again.');
    return;
  }
  const isScreenFocused = await waitUntilFocusedOrClosed(route);
  if (!isScreenFocused || !shouldStillOpen()) return;
  // The settings record when each doctor's announcement was last opened. The app itself doesn't use this time.
  const settingName = `announcement_${usertag}`;
  const timeOfOpening = toISOString();
  store.dispatch(System.updateSettings(settingName, timeOfOpening));
  // The param `url` stays empty, because `ProfileAnnouncement` creates the URL from `usertag`.
  navigationRef.navigate('Modal__WebView', { usertag, __modifierKey: ModalKeys.ProfileAnnouncement, url: '' });
}
