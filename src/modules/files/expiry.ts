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
  // A signed URL contains either a duration ("X-Amz-Expires") or a time ("Expires").
  const validSeconds = getParameterByName('X-Amz-Expires', url);
  if (validSeconds) {
    const signingTime = parseDate(getParameterByName('X-Amz-Date', url) ?? '', 'YYYYMMDD[T]HHmmss[Z]');
    const expiryTime = signingTime.unix() + Number(validSeconds) - safetyMarginSeconds;
    // An invalid date results in NaN.
    return expiryTime || 0;
  }
  const expiryTime = Number(getParameterByName('Expires', url));
  return expiryTime || 0;
}

export function hasValidURL(file?: FileRecord): file is SignedFile {
  const currentSeconds = getCurrentTime().valueOf() / 1000;
  return !!file?.url && currentSeconds < (file.expiry ?? 0);
}
