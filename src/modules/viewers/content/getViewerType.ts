import { isWebURL } from '@/core/urls';
import { extensionExtractor, isImage, isVIDIMG } from '@/modules/files/extensions';
import { systemName } from '@/platform/device/device';

import type { Source } from './sources';

/** Returns the type of viewer for a file. Returns undefined if only another app can show the file. */
export function getViewerType(uploadid: string | undefined, { uri, isWebView }: Source) {
  // An upload id usually ends with the file's extension, for example ".pdf".
  const extension = extensionExtractor(uploadid);
  if (isImage(extension)) return 'image';
  // `isVIDIMG` is also true for images, which are already handled.
  const isVideo = isVIDIMG(extension);
  if (isVideo) return 'video';
  // On iOS, the web view can show most types of documents.
  const canWebViewShowDocument = systemName === 'ios' && isWebURL(uri);
  if (isWebView || canWebViewShowDocument) return 'web';
  return extension === 'pdf' ? 'pdf' : undefined;
}
