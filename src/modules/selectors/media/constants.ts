import { toObjectEnum } from '@/core/values';

const OPTIONS = toObjectEnum(['CAMERA', 'PHOTOS', 'FILES', 'CLOUD']);

/** Where the patient can choose a file. "CLOUD" contains earlier uploads. */
export type FileSource = keyof typeof OPTIONS;

const maxFileBytes = 10_000_000;

/** Whether the file is small enough for an upload. Returns false for a file of unknown size. */
export const fileSizeChecker = (bytes?: number | null): boolean => bytes != null && bytes <= maxFileBytes;
