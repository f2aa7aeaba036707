import { COMMON_TAG_MESSAGES } from '@/core/logging/vocabulary';
import { resultReply } from '@/core/replies/results';
import type { RequestFailure } from '@/core/requests/RequestFailure';
import type { RetryAction } from '@/modules/modals/notices/types';

import { fetchPartners } from './service';

/** Always asks the server: what is stored was found empty, however fresh it is. */
export const retryPartnerData: RetryAction = () =>
  fetchPartners().then((partners) => (partners.length ? undefined : 'NO_DATA'), reasonOf);

/** What was wrong with the reply, if there was one. */
function reasonOf({ _message, status, data }: RequestFailure): string {
  const { BAD_RESPONSE, NON_200, NO_DATA, RESULT_NOT_1, NON_ARRAY } = COMMON_TAG_MESSAGES;
  if (_message !== BAD_RESPONSE) return '';
  if (status !== 200) return `${NON_200} - ${status}`;
  if (!data) return NO_DATA;
  const result = resultReply(data)?.result;
  return result === 1 ? NON_ARRAY : `${RESULT_NOT_1} - ${result}`;
}
