/*
 * Classifies files by the extension of their name, without looking at their content, and maps
 * between extensions and MIME types. The checks ignore upper and lower case.
 */
import { toObjectEnum } from '@/core/values';

const CONSTANTS = {
  types: { video: ['m4v', 'mp4', 'mov'], image: ['png', 'jpg', 'jpeg', 'bmp', 'heic'] },
  fsTypes: toObjectEnum(['VIDIMG', 'FILE']),
};

export const knownMimeTypes: Record<string, string> = { jpeg: 'image/jpeg', jpg: 'image/jpeg' };

/** The extensions of each MIME type, with the preferred extension first. */
export const reverseKnownMimeTypes: Record<string, string[]> = {
  'image/jpeg': ['jpeg', 'jpg'],
  'image/bmp': ['bmp'],
  'image/gif': ['gif'],
  'image/vnd.microsoft.icon': ['ico'],
  'image/png': ['png'],
  'image/svg+xml': ['svg'],
  'image/tiff': ['tif', 'tiff'],
  'image/webp': ['webp'],
};

/** Returns the whole name if it contains no dot. */
export const extensionExtractor = (fileName?: string | null): string =>
  fileName?.split('.').at(-1)?.toLowerCase() ?? '';

/**
 * GIF isn't in the list, so `isImage('gif')` is false although the MIME table below
 * `knownMimeTypes` contains it. Such files are treated as plain files.
 */
export const isImage = (extension = ''): boolean => CONSTANTS.types.image.includes(extension.toLowerCase());

/**
 * Without an extension, both checks compare an empty string and the result is false.
 */
export const isVIDIMG = (extension = ''): boolean =>
  isImage(extension) || CONSTANTS.types.video.includes(extension.toLowerCase());

/** @unused */
export const getFSType = (extension?: string) => CONSTANTS.fsTypes[isVIDIMG(extension) ? 'VIDIMG' : 'FILE'];
