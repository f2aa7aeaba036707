import { appConfig } from '@/core/config';
import { path } from '@/core/requests/path';
import type { WebViewSettingsFactory } from '@/modules/modals/webView/types';

/** The topic of the message that the web page sends if the page contains no announcement. */
const missingAnnouncementTopic = 'announcement_error';

/** This script runs in the web page. The modal adds the function `checkPageHeight`, which adapts the modal's height. */
const scriptForWebPage = `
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

/** The settings with which the web view modal shows a doctor's announcement. */
export const ProfileAnnouncement: WebViewSettingsFactory<'WebViewModal/ProfileAnnouncement'> = (screen) => ({
  pageName: 'The announcement',
  defaultData: { url: getAnnouncementUrl(screen.params.usertag) },
  injectionScript: () => scriptForWebPage,
  dataHandler(message, handleByDefault) {
    const isAnnouncementMissing = message.topic === missingAnnouncementTopic;
    if (!isAnnouncementMissing) return handleByDefault(message);
    // This modal opens only for doctors with an announcement. If the page contains none, it's an error page.
    screen.fail();
  },
});
