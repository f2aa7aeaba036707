import { COMMON_TAG_MESSAGES } from '@/core/logging/vocabulary';
import type { RequestFailure } from '@/core/requests/RequestFailure';
import { resultResponseSchema as parseResultResponse } from '@/core/schemas/results';
import type { RetryAction } from '@/modules/modals/notices/types';

import type { PartnerRecord } from './schemas';
import { fetchPartners } from './service';

/** Resolves with `undefined` after a success, and with the reason after a failure. */
export const retryPartnerData: RetryAction = () => {
  const getReasonIfEmpty = (partners: PartnerRecord[]) => (partners.length ? undefined : 'NO_DATA');
  return fetchPartners().then(getReasonIfEmpty, getFailureReason);
};

/** Returns why `fetchPartners` has failed, or '' if there was no response. */
function getFailureReason({ _message, status, data }: RequestFailure): string {
  const { BAD_RESPONSE, NON_200, NO_DATA, RESULT_NOT_1, NON_ARRAY } = COMMON_TAG_MESSAGES;
  // Failures without a response have other messages.
  const hasResponse = _message === BAD_RESPONSE;
  if (!hasResponse) return '';
  if (status !== 200) return `${NON_200} - ${status}`;
  if (!data) return NO_DATA;
  const result = parseResultResponse(data)?.result;
  if (result !== 1) return `${RESULT_NOT_1} - ${result}`;
  // The only other reason is an invalid list of partners.
  return NON_ARRAY;
}
