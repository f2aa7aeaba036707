import type { MediaPayload } from '@/modules/selectors/types';

import { ACCOUNT_KEY, ALL_CHANNELS } from '../constants';
import { extensionExtractor, isImage } from '../extensions';
import type { UploadedDocument } from '../schemas';
import type { FilesState, Records } from '../slice';

export const loadingFailed = 'Sorry, there was an error loading previously uploaded images. Please try again';

/** The account's own IDs or prescriptions, as they were last fetched. */
export const storedList = (files: FilesState, kind: 'id' | 'prescription', channel: string = ALL_CHANNELS) =>
  files[kind][ACCOUNT_KEY]?.[channel];

/** Where a file can be seen, whoever described it. */
export const getFinalSource = (file?: MediaPayload): string | undefined =>
  file && (file.uri || file.fileurl || file.source || file.url);

/** The pictures among the IDs, the last one first. */
export const getCloudImages = (list: readonly UploadedDocument[] = [], cached: Records = {}): MediaPayload[] =>
  list
    .filter(({ uploadid }) => uploadid?.includes('.') && isImage(extensionExtractor(uploadid)))
    .map((record) => ({ ...record, uri: record.url || cached[record.docid ?? '']?.url }))
    .reverse();
