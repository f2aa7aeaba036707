import { getCurrentTime } from '@/core/clock';
import { parseDate } from '@/core/dates/instants';
import { getParameterByName } from '@/core/parameters';

import type { FileRecord, SignedFile } from './schemas';

/**
 * The app treats a URL as expired this many seconds early, because the URL has to stay valid until the download starts.
 */
const safetyMarginSeconds = 10;

/** Returns when a signed URL expires, in seconds since the epoch. Returns 0 if the URL contains no expiry. */
export function getExpiryValue(url?: string): number {
  const validSeconds = getParameterByName('X-Amz-Expires', url);
  // Without `X-Amz-Expires`, the URL contains the time when it expires.
  if (!validSeconds) return Number(getParameterByName('Expires', url)) || 0;
  // With `X-Amz-Expires`, the URL contains the time of its signature, and how long the signature is valid.
  const signingTime = parseDate(getParameterByName('X-Amz-Date', url) ?? '', 'YYYYMMDD[T]HHmmss[Z]');
  const expiry = signingTime.unix() + Number(validSeconds) - safetyMarginSeconds;
  // With an invalid date, the sum is NaN.
  return expiry || 0;
}

export function hasValidURL(file?: FileRecord): file is SignedFile {
  const currentSeconds = getCurrentTime().valueOf() / 1000;
  return !!file?.url && currentSeconds < (file.expiry ?? 0);
}
