import { isWebURL } from '@/core/urls';
import { extensionExtractor, isImage, isVIDIMG } from '@/modules/files/extensions';
import { systemName } from '@/platform/device/device';

import type { Source } from './constants';

/** What shows a file; nothing for one that only another app can. An iPhone's web view shows most documents. */
export function viewerOf(uploadid: string | undefined, { uri, isWebView }: Source) {
  const extension = extensionExtractor(uploadid);
  if (isVIDIMG(extension)) return isImage(extension) ? 'image' : 'video';
  if (isWebView || (systemName === 'ios' && isWebURL(uri))) return 'web';
  return extension === 'pdf' ? 'pdf' : undefined;
}
