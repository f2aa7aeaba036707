import { systemName } from '@/platform/device/device';
import { toFileURL } from '@/platform/files/fileURL';

import { extensionExtractor } from '../extensions';

export const getNameFromURI = (uri?: string, pickedFile?: { name?: string | null; filename?: string | null }): string =>
  pickedFile?.name || pickedFile?.filename || uri?.split('/').at(-1) || '';

/** Converts the path of a file to a URI for images, videos and the PDF viewer. On iOS, they accept the path itself. */
export const urlResolver = (path: string): string => (systemName === 'ios' ? path : toFileURL(path));

/** Converts the "ph://" URI of an iPhone photo to a URI that the app can read. @unused */
export function uriFix(fileName: string, uri: string): string {
  if (systemName !== 'ios' || !uri.startsWith('ph://')) return uri;
  const extension = extensionExtractor(fileName);
  const [photoId] = uri.replace('ph://', '').split('/');
  return `assets-library://asset/asset.${extension}?id=${photoId}&ext=${extension}`;
}
