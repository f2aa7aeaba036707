import { logCrash } from '@/core/logging/logging';
import { withoutQuery } from '@/core/logging/redact';
import { isAllowedURL } from '@/core/urls';
import { showAlert } from '@/platform/device/alert';
import { copyText } from '@/platform/sharing/clipboard';
import { openLink } from '@/platform/web/links';

type ErrorLogger = (failure: { nativeEvent: unknown }) => void;

const staysInPage = /^(https?:|javascript:|about:(blank|srcdoc)|[/#]|$)/i;
const storeLink = /^(intent|itms|itms-apps):/i;

/** Reports what went wrong in a screen's web page. Its address may be signed, so the query stays out. */
export const webErrorLogger =
  ({ url, title }: { url?: string; title?: string }): ErrorLogger =>
  ({ nativeEvent }) =>
    logCrash('Webview', '')(nativeEvent, { url: url && withoutQuery(url), title });

/** Decides for each address that a page wants: it loads in the page, goes to another app, or is refused. */
export const _onShouldStartLoadWithRequest =
  ({ logOnError }: { logOnError: ErrorLogger }) =>
  ({ url }: { url?: string }): boolean => {
    const address = url?.trim() ?? '';
    if (staysInPage.test(address)) return true;
    if (isAllowedURL(address)) {
      void handOver(address, logOnError);
    } else {
      // Such an address may hold a whole document.
      logOnError({ nativeEvent: withoutQuery(address).replace(/,.*/s, '') });
      showAlert('Link cannot be opened.');
    }
    return false;
  };

async function handOver(address: string, logOnError: ErrorLogger) {
  void copyText(address);
  try {
    await openLink(address);
    if (storeLink.test(address)) logCrash('Webview_Logging', '')(withoutQuery(address));
  } catch (failure) {
    const message = failure instanceof Error ? failure.message : '';
    logOnError({ nativeEvent: { otherMes: 'Failed to open link', err: withoutQuery(message) } });
    showAlert(`Failed to open Link: ${message}`);
  }
}
