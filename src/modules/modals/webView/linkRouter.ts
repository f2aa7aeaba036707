import { logCrash } from '@/core/logging/logging';
import { removeQuery } from '@/core/logging/redact';
import { hasAllowedScheme } from '@/core/urls';
import { showAlert } from '@/platform/device/alert';
import { copyText } from '@/platform/sharing/clipboard';
import { openLink } from '@/platform/web/links';

type ErrorLogger = (failure: { nativeEvent: unknown }) => void;

/** URLs that open in the web view, not in another app. Also matches relative URLs and the empty URL. */
const pageURLPattern = /^(https?:|javascript:|about:(blank|srcdoc)|[/#]|$)/i;

/** URLs that start another app on the phone, or open the app store. */
const appOrStoreURLPattern = /^(intent|itms|itms-apps):/i;

/**
 * Creates a function that sends a crash report about a web page. The report doesn't contain the query of the page's
 * URL, because a query can give access to private data.
 */
export const createWebErrorLogger =
  ({ url, title }: { url?: string; title?: string }): ErrorLogger =>
  ({ nativeEvent }) =>
    logCrash('Webview', '')(nativeEvent, { url: url && removeQuery(url), title });

/**
 * Creates a handler for the links in a web page. The handler returns true if the link should load in the page. Other
 * links open in another app, or show an error if they aren't allowed.
 */
export const _onShouldStartLoadWithRequest =
  ({ logOnError }: { logOnError: ErrorLogger }) =>
  (request: { url?: string }): boolean => {
    const url = request.url?.trim() ?? '';
    if (pageURLPattern.test(url)) return true;
    if (hasAllowedScheme(url)) {
      void openInOtherApp(url, logOnError);
      return false;
    }
    // A "data:" URL can contain a whole document after the comma. Don't log that document.
    const loggedURL = removeQuery(url).replace(/,.*/s, '');
    logOnError({ nativeEvent: loggedURL });
    showAlert('Link cannot be opened.');
    return false;
  };

/** Opens the URL in another app. Also copies the URL, so that the patient can paste it if no app opens. */
async function openInOtherApp(url: string, logOnError: ErrorLogger) {
  void copyText(url);
  try {
    await openLink(url);
    if (appOrStoreURLPattern.test(url)) {
      // This isn't an error. `logCrash` also records which apps patients open.
      const logOpenedApp = logCrash('Webview_Logging', '');
      logOpenedApp(removeQuery(url));
    }
  } catch (failure) {
    const errorMessage = failure instanceof Error ? failure.message : '';
    // The message can contain the URL, whose query must not be logged.
    const loggedMessage = removeQuery(errorMessage);
    // `logOnError` normally logs the error events of a web view, so the error needs the same format.
    const errorEvent = { nativeEvent: { otherMes: 'Failed to open link', err: loggedMessage } };
    logOnError(errorEvent);
    showAlert(`Failed to open Link: ${errorMessage}`);
  }
}
