import { toObjectEnum } from '@/core/values';

export const LOGCRASH_TAGS = toObjectEnum(['CLOUD_FILES_PREPROCESS', 'CLOUD_FILES_UPLOAD', 'CLOUD_FILES_FETCH']);

export const UploadResponseResult = { ERROR: 0, SUCCESS: 1 } as const;

/**
 * The slice stores files under this key if they belong to the account and not to a patient record (a patient's data at
 * one doctor).
 */
export const ACCOUNT_KEY = 'account';
/**
 * The slice stores the list of all files under this key. There can also be separate lists, for example for a single
 * chat or ID type.
 */
export const ALL_FILES = 'all';
