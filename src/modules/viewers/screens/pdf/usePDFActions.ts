import { useNavigation } from '@react-navigation/native';
import Clipboard from '@tabler/icons/outline/clipboard.svg';
import ExternalLink from '@tabler/icons/outline/external-link.svg';
import CircularArrow from '@tabler/icons/outline/rotate-clockwise.svg';
import { useRef } from 'react';

import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { LinkingOpen } from '@/core/links';
import { logCrash } from '@/core/logging/logging';
import { withoutQuery } from '@/core/logging/redact';
import { isWebURL } from '@/core/urls';
import { fetchFileURLOrNothing } from '@/modules/files/cloud/UIFetchByCloudFileType';
import { getExpiryValue, hasValidURL } from '@/modules/files/expiry';
import { getNameFromURI } from '@/modules/files/local/names';
import { saveFile } from '@/modules/files/local/saveFile';
import { systemName } from '@/platform/device/device';
import { openFile } from '@/platform/files/saveFile';
import { copyText } from '@/platform/sharing/clipboard';

import { useActions } from '../../components/actions';
import type { PDFViewerParams } from '../../types';

export function usePDFActions({ url = '', uploadid, token = '', filename, channelid, fileObj }: PDFViewerParams) {
  const navigation = useNavigation();
  const realURL = useRef(typeof url === 'string' ? url : '');
  const isLocalFile = typeof url !== 'string' || !isWebURL(url);

  /** The address at hand where it still works, or where no other is to be had. */
  async function liveAddress() {
    const known = realURL.current;
    if (isLocalFile || !uploadid || hasValidURL({ url: known, expiry: getExpiryValue(known) })) return known;
    realURL.current = (await fetchFileURLOrNothing({ cloudFileType: 'session', uploadid, token })) ?? known;
    return realURL.current;
  }

  async function openExternally() {
    const address = await liveAddress();
    if (!navigation.isFocused()) return;
    if (address.startsWith('file://') && fileObj?.downloadExists)
      await openFile(fileObj.filePath ?? '').catch(logCrash('PDFViewer'));
    else LinkingOpen({ url: address, tagMessage: 'PDFViewer' });
  }

  const [download] = useAsyncAction(async () => {
    const address = await liveAddress();
    // Terms and the like have no upload id: they go by the name in their address.
    const ownName = getNameFromURI(withoutQuery(address)).replace(/\.pdf$/i, '') || 'document';
    const name = { filename, channelid, uploadid: uploadid || `${ownName}.pdf`, forDownload: true };
    const isShipped = isLocalFile && !address.startsWith('file://');
    await saveFile({ ...name, source: address || url, isShipped }).done.catch((failure) =>
      logCrash('PDFVIEWER', 'Download Failed')(failure, { url, uploadid, token }),
    );
  });

  return useActions([
    {
      label: 'Copy URL',
      Icon: Clipboard,
      action: () => copyText(realURL.current),
      actionSheetShow: () => !isLocalFile,
    },
    {
      label: 'Open Externally',
      Icon: ExternalLink,
      action: openExternally,
      actionSheetShow: () => (systemName === 'ios' ? !isLocalFile : !!fileObj?.downloadExists),
    },
    { label: 'Download File', Icon: CircularArrow, action: download },
  ]);
}
