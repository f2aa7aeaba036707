import { toObjectEnum } from '@/core/values';

export const LOGCRASH_TAGS = toObjectEnum(['CLOUD_FILES_PREPROCESS', 'CLOUD_FILES_UPLOAD', 'CLOUD_FILES_FETCH']);

export const UploadResponseResult = { ERROR: 0, SUCCESS: 1 } as const;

/** Where the slice keeps what belongs to no patient record, and the list of everything. */
export const ACCOUNT_KEY = 'account';
export const ALL_CHANNELS = 'all';
