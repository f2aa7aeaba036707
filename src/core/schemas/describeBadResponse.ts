import { COMMON_TAG_MESSAGES as reasons } from '@/core/logging/vocabulary';

import type { RequestFailure } from '../requests/RequestFailure';

/** What was wrong with a reply that `parseAs` refused, for its crash report. Empty for a request that failed. */
export function describeBadResponse({ _message, status, data }: Partial<RequestFailure>, withoutBody: string): string {
  if (_message !== reasons.BAD_RESPONSE) return '';
  if (status !== 200) return reasons.NON_200;
  if (!data) return withoutBody;
  const { result = 1 } = data as { result?: unknown };
  return Number(result) === 1 ? reasons.NON_ARRAY : reasons.RESULT_NOT_1;
}
