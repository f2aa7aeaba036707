import { appConfig } from '@/core/config';
import { instantText } from '@/core/dates/instants';
import type { RouteArgs } from '@/core/navigation/Route';
import { path } from '@/core/requests/path';
import { _head } from '@/core/requests/requests';
import { System } from '@/core/slices/system';
import { store } from '@/core/store/store';
import { ModalKeys } from '@/modules/modals/webView/constants';

type Asker = {
  usertag: string;
  /** Whether whoever asked is still there. */
  mountedChecker: () => boolean;
  navigateFunction: (...route: RouteArgs<'Modal__WebView'>) => void;
};

/** The setting that holds when a doctor's announcement was last shown. */
const announcementSettingShouldRedirectKey = (usertag: string) => `announcement_${usertag}`;

/** Opens a doctor's announcement if there is one; otherwise nothing happens. */
export async function checkAndRedirect({ usertag, mountedChecker, navigateFunction }: Asker): Promise<void> {
  try {
    await _head(appConfig.apiURL + path`/doctor/${usertag}/announcement`, { headers: { Authorization: '' } });
  } catch {
    return;
  }
  if (!mountedChecker()) return;
  store.dispatch(System.updateSettings(announcementSettingShouldRedirectKey(usertag), instantText()));
  navigateFunction('Modal__WebView', { usertag, __modifierKey: ModalKeys.ProfileAnnouncement, url: '' });
}
