import { appConfig } from '@/core/config';
import { path } from '@/core/requests/path';
import type { WebViewModifier } from '@/modules/modals/webView/types';

const missing = 'announcement_error';

const script = `
var announcement = document.getElementById('announcement');
if (announcement) {
  ['width', 'overflow-y', 'max-height'].forEach(function (name) { announcement.style.removeProperty(name); });
  announcement.style.fontFamily = 'D-DIN, Roboto, "Helvetica Neue", Helvetica, Arial, sans-serif';
  checkPageHeight(announcement);
} else {
  window.ReactNativeWebView.postMessage(JSON.stringify({ topic: '${missing}' }));
}`;

function addressOf(usertag = '') {
  try {
    return appConfig.apiURL + path`/doctor/${usertag}/announcement`;
  } catch {
    return undefined;
  }
}

/** What a doctor tells everybody who is about to book. */
export const ProfileAnnouncement: WebViewModifier<'WebViewModal/ProfileAnnouncement'> = (host) => ({
  subject: 'The announcement',
  defaultData: { address: addressOf(host.params.usertag) },
  injectionScript: () => script,
  dataHandler(message, handOn) {
    if (message.topic !== missing) return handOn(message);
    // The page opens only where there is an announcement: without one, it is the page of an error.
    host.fail();
  },
});
