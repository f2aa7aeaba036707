import { COMMON_TAG_MESSAGES } from '@/core/logging/vocabulary';
import type { RequestFailure } from '@/core/requests/RequestFailure';
import { resultResponseSchema } from '@/core/schemas/results';
import type { RetryAction } from '@/modules/modals/notices/types';

import type { PartnerRecord } from './schemas';
import { fetchPartners } from './service';

/** Call this if the store has no partners. Fetches them again, and resolves with the reason if that fails. */
export const retryPartnerData: RetryAction = () => {
  const checkPartners = (partners: PartnerRecord[]) => (partners.length ? undefined : 'NO_DATA');
  return fetchPartners().then(checkPartners, getFailureReason);
};

/** Describes what is wrong with the response. Returns '' if there was no response. */
function getFailureReason({ _message, status, data }: RequestFailure): string {
  const { BAD_RESPONSE, NON_200, NO_DATA, RESULT_NOT_1, NON_ARRAY } = COMMON_TAG_MESSAGES;
  if (_message !== BAD_RESPONSE) return '';
  if (status !== 200) return `${NON_200} - ${status}`;
  if (!data) return NO_DATA;
  const result = resultResponseSchema(data)?.result;
  return result === 1 ? NON_ARRAY : `${RESULT_NOT_1} - ${result}`;
}
