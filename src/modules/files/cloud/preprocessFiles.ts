import { logCrash } from '@/core/logging/logging';
import { toJpeg } from '@/platform/pictures/pictureConversion';

import { LOGCRASH_TAGS } from '../constants';
import { extensionExtractor, knownMimeTypes, reverseKnownMimeTypes } from '../extensions';
import type { FilePayload, PreparedFile } from './types';

/** Extensions and MIME types of pictures that a clinic's computer may be unable to show. */
const preprocessRequired = ['heif', 'heic', 'image/heic', 'image/heic-sequence', 'image/webp', 'webp'];

const longestSide = 1024;

export const getFileNameFromPayload = ({ filename, name, uri = '' }: FilePayload): string =>
  filename || name || uri.slice(uri.lastIndexOf('/') + 1);

/** The file as it is to be sent. A picture that can't be converted goes as it is. */
export async function preprocessFiles(payload: FilePayload): Promise<PreparedFile> {
  const { uri } = payload;
  if (!uri) throw { message: 'URI is empty', uri };
  const type = payload.mimetype || payload.type || '';
  const file = { ...payload, uri, type, initialName: getFileNameFromPayload(payload) };

  const isByType = preprocessRequired.includes(type);
  if (!isByType && !preprocessRequired.includes(extensionExtractor(file.initialName))) return file;
  if (!isByType && type.includes('/')) return renamed(file, type);
  try {
    const converted = await toJpeg(file.fileCopyUri || uri, longestSide);
    return { ...file, ...converted, filename: '', type: knownMimeTypes[extensionExtractor(converted.name)] };
  } catch (failure) {
    logCrash(LOGCRASH_TAGS.CLOUD_FILES_PREPROCESS)(failure);
    return file;
  }
}

/** The picker has converted the picture and left it its old name. */
function renamed(file: PreparedFile, type: string): PreparedFile {
  const extension = reverseKnownMimeTypes[type]?.[0];
  if (!extension) return file;
  const withExtension = (name?: string) => `${name || file.initialName}_.${extension}`;
  return { ...file, name: withExtension(file.name), filename: withExtension(file.filename) };
}
