import { LinkingOpen } from '@/core/links';
import { logCrash } from '@/core/logging/logging';
import { removeQuery } from '@/core/logging/redact';
import { showError } from '@/core/snackbar/showMessage';
import { isWebURL } from '@/core/urls';
import { copyText } from '@/platform/sharing/clipboard';

/** Opens a file in another app. If this fails, copies the URL of the file. */
export function openWebLink(url: string): void {
  const copyURL = () => {
    void copyText(url);
    showError('No support for this file. URL is copied instead.');
  };
  if (isWebURL(url)) {
    LinkingOpen({ url, tagMessage: 'FileViewer', unsupportedFunc: copyURL, genericErrorFunc: copyURL });
  } else {
    logCrash('FileViewer', 'Not Supported')(`URI: ${removeQuery(url)}`);
    copyURL();
  }
}
