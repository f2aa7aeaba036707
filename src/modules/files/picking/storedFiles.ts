/*
 * Reads earlier uploads from the files state and turns them into images that the pickers can
 * display. `getStoredList` finds the documents, and `getCloudImages` filters them, adds their URIs
 * and reverses their order.
 */
import type { MediaPayload } from '@/modules/selectors/types';

import { ACCOUNT_KEY, ALL_FILES } from '../constants';
import { extensionExtractor, isImage } from '../extensions';
import type { UploadedDocument } from '../schemas';
import type { FilesByKey, FilesState } from '../slice';

export const loadErrorMessage = 'Sorry, there was an error loading previously uploaded images. Please try again';

export const ALL_CARD_TYPES = ALL_FILES;

/**
 * Gives undefined, not an empty list, if nothing is stored under the account for that type.
 */
export const getStoredList = (
  filesState: FilesState,
  fileType: 'id' | 'prescription',
  cardType: string = ALL_CARD_TYPES,
) => filesState[fileType][ACCOUNT_KEY]?.[cardType];

/** Which field contains the URI depends on where the file comes from. */
export const getFinalSource = (file?: MediaPayload): string | undefined =>
  file && (file.uri || file.fileurl || file.source || file.url);

export function getCloudImages(
  documents: readonly UploadedDocument[] = [],
  filesWithURLs: FilesByKey = {},
): MediaPayload[] {
  // The dot is required because an id such as `png` could otherwise pass for an extension.
  const images = documents.filter(({ uploadid }) => uploadid?.includes('.') && isImage(extensionExtractor(uploadid)));
  const imagesWithURI = images.map((image) => {
    // A document's own URL takes precedence; the cached one, found by `docid`, only fills the gap.
    const imageWithURL = filesWithURLs[image.docid ?? ''];
    return { ...image, uri: image.url || imageWithURL?.url };
  });
  // Reversing in place is harmless to the store, since `map` has created a new array.
  return imagesWithURI.reverse();
}
