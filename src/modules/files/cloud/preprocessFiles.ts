import { logCrash } from '@/core/logging/logging';
import { toJpeg } from '@/platform/pictures/pictureConversion';

import { LOGCRASH_TAGS } from '../constants';
import { extensionExtractor, knownMimeTypes, reverseKnownMimeTypes } from '../extensions';
import type { FilePayload, PreparedFile } from './types';

/** Extensions and MIME types of images that are converted to JPEG, because a clinic's computer may not support them. */
const formatsToConvert = ['heif', 'heic', 'image/heic', 'image/heic-sequence', 'image/webp', 'webp'];

/** The maximum width and height of a converted image, in pixels. */
const maxImageSide = 1024;

export const getFileNameFromPayload = ({ filename, name, uri = '' }: FilePayload): string =>
  filename || name || uri.slice(uri.lastIndexOf('/') + 1);

/** Converts some image formats to JPEG before the upload. If the conversion fails, keeps the original. */
export async function preprocessFiles(pickedFile: FilePayload): Promise<PreparedFile> {
  const { uri } = pickedFile;
  if (!uri) throw { message: 'URI is empty', uri };
  const mimeType = pickedFile.mimetype || pickedFile.type || '';
  const pickedName = getFileNameFromPayload(pickedFile);
  const fileToUpload = { ...pickedFile, uri, type: mimeType, initialName: pickedName };

  const requiredChange = getRequiredChange(mimeType, extensionExtractor(pickedName));
  if (requiredChange === 'none') return fileToUpload;
  if (requiredChange === 'new name') return appendExtension(fileToUpload, mimeType);

  try {
    const jpeg = await toJpeg(fileToUpload.fileCopyUri || uri, maxImageSide);
    // A `filename` would take precedence over the new `name`, so clear the `filename`.
    return { ...fileToUpload, ...jpeg, filename: '', type: knownMimeTypes.jpeg };
  } catch (failure) {
    logCrash(LOGCRASH_TAGS.CLOUD_FILES_PREPROCESS)(failure);
    return fileToUpload;
  }
}

function getRequiredChange(mimeType: string, extension: string): 'none' | 'new name' | 'conversion' {
  if (formatsToConvert.includes(mimeType)) return 'conversion';
  if (!formatsToConvert.includes(extension)) return 'none';
  // Some pickers convert "photo.heic" to a JPEG, but keep its name. Only the MIME type is then correct.
  const hasMIMEType = mimeType.includes('/');
  return hasMIMEType ? 'new name' : 'conversion';
}

/** Appends the extension for `mimeType` to the file name. For example, "photo.heic" becomes "photo.heic_.jpeg". */
function appendExtension(file: PreparedFile, mimeType: string): PreparedFile {
  const extension = reverseKnownMimeTypes[mimeType]?.[0];
  if (!extension) return file;
  const getNewName = (name?: string) => `${name || file.initialName}_.${extension}`;
  return { ...file, name: getNewName(file.name), filename: getNewName(file.filename) };
}
