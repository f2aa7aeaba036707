import { getCurrentTime } from '@/core/clock';
import { parseDate } from '@/core/dates/instants';
import { getParameterByName } from '@/core/parameters';

import type { FileRecord, SignedFile } from './schemas';

/** The app stops using a URL with `X-Amz-Expires` this many seconds early, so that no download starts too late. */
const safetyMarginSeconds = 10;

/**
 * Returns the time when the app stops using a signed URL, in seconds since the epoch. Returns 0 if the URL contains no
 * expiry.
 */
export function getExpiryValue(url?: string): number {
  // A signed URL contains either its lifetime ("X-Amz-Expires") or the time at which it expires ("Expires").
  const lifetimeSeconds = getParameterByName('X-Amz-Expires', url);
  if (lifetimeSeconds) {
    const signingTime = parseDate(getParameterByName('X-Amz-Date', url) ?? '', 'YYYYMMDD[T]HHmmss[Z]');
    const expiryTime = signingTime.unix() + Number(lifetimeSeconds) - safetyMarginSeconds;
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
