import { getCurrentTime } from '@/core/clock';
import { parseDate } from '@/core/dates/instants';
import { getParameterByName } from '@/core/parameters';

import type { FileRecord, SignedFile } from './schemas';

/** A URL with `X-Amz-Expires` counts as expired this many seconds early, so that the download can still start. */
const safetyMarginSeconds = 10;

/**
 * Returns the time when the app stops using a signed URL, in seconds since the epoch. Returns 0 if the URL contains no
 * expiry.
 */
export function getExpiryValue(url?: string): number {
  const validSeconds = getParameterByName('X-Amz-Expires', url);
  if (!validSeconds) {
    const expiryTime = Number(getParameterByName('Expires', url));
    return expiryTime || 0;
  }
  const signingTime = parseDate(getParameterByName('X-Amz-Date', url) ?? '', 'YYYYMMDD[T]HHmmss[Z]');
  const expiry = signingTime.unix() + Number(validSeconds) - safetyMarginSeconds;
  // An invalid date results in NaN.
  return expiry || 0;
}

export function hasValidURL(file?: FileRecord): file is SignedFile {
  const currentSeconds = getCurrentTime().valueOf() / 1000;
  return !!file?.url && currentSeconds < (file.expiry ?? 0);
}
