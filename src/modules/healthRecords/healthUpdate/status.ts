import { getCurrentTime } from '@/core/clock';
import { toInstant } from '@/core/dates/instants';

import { HealthUpdateStatuses } from '../constants';
import type { HealthResponse } from './schemas';

const { completed, created, draft, expired } = HealthUpdateStatuses;

/** Returns the status of a questionnaire. An uncompleted questionnaire counts as expired after its expiry date. */
export function getStatus({ status, expirydate = '' }: HealthResponse): string {
  if (status === completed) return status;
  const isExpired = getCurrentTime().isAfter(toInstant(expirydate));
  return isExpired ? expired : (status ?? created);
}

/** Returns the date to show next to the status. */
export function getDate(response: HealthResponse): string | undefined {
  const status = getStatus(response);
  if (status === created) return response.datecreated;
  return status === expired ? response.expirydate : response.dateupdated;
}

/** Whether the parents can still answer the questionnaire. */
export const isAwaitingAnswers = (response?: HealthResponse): boolean =>
  !!response && [created, draft].some((status) => status === getStatus(response));
