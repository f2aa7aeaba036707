import { useNavigation } from '@react-navigation/native';
import Clipboard from '@tabler/icons/outline/clipboard.svg';
import ExternalLink from '@tabler/icons/outline/external-link.svg';
import CircularArrow from '@tabler/icons/outline/rotate-clockwise.svg';
import { useRef } from 'react';

import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { LinkingOpen } from '@/core/links';
import { logCrash } from '@/core/logging/logging';
import { removeQuery } from '@/core/logging/redact';
import { isWebURL } from '@/core/urls';
import { tryFetchFileURL } from '@/modules/files/cloud/UIFetchByCloudFileType';
import { getExpiryValue, hasValidURL } from '@/modules/files/expiry';
import { getNameFromURI } from '@/modules/files/local/names';
import { saveFile } from '@/modules/files/local/saveFile';
import { systemName } from '@/platform/device/device';
import { openFile } from '@/platform/files/saveFile';
import { copyText } from '@/platform/sharing/clipboard';

import { useActionSheet } from '../../components/useActionSheet';
import type { PDFViewerParams } from '../../types';

/** Returns the actions for a PDF: copy the URL, open the file in another app, and download it. */
export function usePDFActions({ url = '', uploadid, token = '', filename, channelid, fileObj }: PDFViewerParams) {
  const navigation = useNavigation();
  /** An empty string for a document that is part of the app. */
  const currentURLRef = useRef(typeof url === 'string' ? url : '');
  const isLocalFile = typeof url !== 'string' || !isWebURL(url);

  /** Fetches a new URL if the current one has expired. Returns the current URL if the fetch fails. */
  async function getValidURL() {
    const currentURL = currentURLRef.current;
    const isValid = hasValidURL({ url: currentURL, expiry: getExpiryValue(currentURL) });
    if (isLocalFile || !uploadid || isValid) return currentURL;
    const newURL = await tryFetchFileURL({ cloudFileType: 'session', uploadid, token });
    currentURLRef.current = newURL ?? currentURL;
    return currentURLRef.current;
  }

  async function openExternally() {
    const validURL = await getValidURL();
    if (!navigation.isFocused()) return;
    if (validURL.startsWith('file://') && fileObj?.downloadExists) {
      await openFile(fileObj.filePath ?? '').catch(logCrash('PDFViewer'));
    } else {
      LinkingOpen({ url: validURL, tagMessage: 'PDFViewer' });
    }
  }

  const [download] = useAsyncAction(async () => {
    const validURL = await getValidURL();
    // A document without an upload id, such as a pharmacy's terms, is saved under the file name from its URL.
    const nameInURL = getNameFromURI(removeQuery(validURL)).replace(/\.pdf$/i, '') || 'document';
    const downloadHandle = saveFile({
      filename,
      channelid,
      uploadid: uploadid || `${nameInURL}.pdf`,
      forDownload: true,
      source: validURL || url,
      isBundled: isLocalFile && !validURL.startsWith('file://'),
    });
    await downloadHandle.savedFilePromise.catch((error) =>
      logCrash('PDFVIEWER', 'Download Failed')(error, { url, uploadid, token }),
    );
  });

  return useActionSheet([
    {
      label: 'Copy URL',
      Icon: Clipboard,
      onPress: () => copyText(currentURLRef.current),
      isAvailable: !isLocalFile,
    },
    {
      label: 'Open Externally',
      Icon: ExternalLink,
      onPress: openExternally,
      isAvailable: systemName === 'ios' ? !isLocalFile : !!fileObj?.downloadExists,
    },
    { label: 'Download File', Icon: CircularArrow, onPress: download },
  ]);
}
