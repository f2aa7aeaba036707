import { getCurrentTime } from '@/core/clock';
import { parseDate } from '@/core/dates/instants';
import { getParameterByName } from '@/core/parameters';

import type { FileRecord, SignedFile } from './schemas';

/** In seconds: an address that is about to run out wouldn't last for the download. */
const margin = 10;

/** When a signed address stops working, in seconds since the epoch; 0 where it doesn't say. */
export function getExpiryValue(address?: string): number {
  const life = getParameterByName('X-Amz-Expires', address);
  if (!life) return Number(getParameterByName('Expires', address)) || 0;
  const signed = parseDate(getParameterByName('X-Amz-Date', address) ?? '', 'YYYYMMDD[T]HHmmss[Z]');
  return signed.unix() + Number(life) - margin || 0;
}

/** Whether the record's address still works. */
export const hasValidURL = (file?: FileRecord): file is SignedFile =>
  !!file?.url && getCurrentTime().valueOf() / 1000 < (file.expiry ?? 0);
