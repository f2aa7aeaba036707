import { toObjectEnum } from '@/core/values';

/** Where a file can come from. */
const OPTIONS = toObjectEnum(['CAMERA', 'PHOTOS', 'FILES', 'CLOUD']);

export type Option = keyof typeof OPTIONS;

const largestFile = 10_000_000;

/** Whether a file of so many bytes may be sent. One of unknown size may not. */
export const fileSizeChecker = (size?: number | null): boolean => size != null && size <= largestFile;
