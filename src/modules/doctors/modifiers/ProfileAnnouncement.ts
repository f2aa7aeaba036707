import { appConfig } from '@/core/config';
import { path } from '@/core/requests/path';
import type { WebViewModifier } from '@/modules/modals/webView/types';

/** The topic of the message that the page sends if it contains no announcement. */
const missingAnnouncementTopic = 'announcement_error';

/** Runs in the page. `checkPageHeight` is a function of the modal that adapts its height to the given element. */
const pageScript = `
var announcement = document.getElementById('announcement');
if (announcement) {
  ['width', 'overflow-y', 'max-height'].forEach(function (name) { announcement.style.removeProperty(name); });
  announcement.style.fontFamily = 'D-DIN, Roboto, "Helvetica Neue", Helvetica, Arial, sans-serif';
  checkPageHeight(announcement);
} else {
  window.ReactNativeWebView.postMessage(JSON.stringify({ topic: '${missingAnnouncementTopic}' }));
}`;

function getAnnouncementUrl(usertag = '') {
  try {
    return appConfig.apiURL + path`/doctor/${usertag}/announcement`;
  } catch {
    // `path` throws if the tag is empty or invalid. Without a URL, the modal closes immediately.
    return undefined;
  }
}

/** Shows a doctor's announcement to patients who are about to book. */
export const ProfileAnnouncement: WebViewModifier<'WebViewModal/ProfileAnnouncement'> = (screen) => ({
  pageName: 'The announcement',
  defaultData: { url: getAnnouncementUrl(screen.params.usertag) },
  injectionScript: () => pageScript,
  dataHandler(message, handleByDefault) {
    if (message.topic !== missingAnnouncementTopic) return handleByDefault(message);
    // The app only opens this modal if the doctor has an announcement. Without it, the page is an error page.
    screen.fail();
  },
});
