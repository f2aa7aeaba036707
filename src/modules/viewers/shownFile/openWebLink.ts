/*
 * Sends a web address to `LinkingOpen`, and falls back to the clipboard and a message if that
 * fails or the address is not a web one.
 */
import { LinkingOpen } from '@/core/links';
import { logCrash } from '@/core/logging/logging';
import { withoutQuery } from '@/core/logging/redact';
import { showError } from '@/core/snackbar/showMessage';
import { isWebURL } from '@/core/urls';
import { copyText } from '@/platform/sharing/clipboard';

/** Hands a file to another app. Where none takes it, its address is copied. */
export function openWebLink(url: string): void {
  const copyInstead = () => {
    void copyText(url);
    showError('No support for this file. URL is copied instead.');
  };
  if (isWebURL(url)) {
    LinkingOpen({ url, tagMessage: 'FileViewer', unsupportedFunc: copyInstead, genericErrorFunc: copyInstead });
  } else {
    // The log gets the address without its query, while the clipboard gets it whole.
    logCrash('FileViewer', 'Not Supported')(`URI: ${withoutQuery(url)}`);
    copyInstead();
  }
}
