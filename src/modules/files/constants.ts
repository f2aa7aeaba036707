import { toObjectEnum } from '@/core/values';

export const LOGCRASH_TAGS = toObjectEnum(['CLOUD_FILES_PREPROCESS', 'CLOUD_FILES_UPLOAD', 'CLOUD_FILES_FETCH']);

export const UploadResponseResult = { ERROR: 0, SUCCESS: 1 } as const;

/**
 * In the store, files are grouped by the token of their patient record (a patient's data at one doctor). Files that
 * belong to the account itself have this key instead of a token.
 */
export const ACCOUNT_KEY = 'account';
/** The key of an unfiltered list. Other lists contain for example only the files of one chat. */
export const ALL_FILES = 'all';
