import { getCurrentTime } from '@/core/clock';
import { toInstant } from '@/core/dates/instants';

import { HealthUpdateStatuses } from '../constants';
import type { HealthResponse } from './schemas';

const { completed, created, draft, expired } = HealthUpdateStatuses;

export const getStatus = ({ status, expirydate = '' }: HealthResponse): string =>
  status !== completed && getCurrentTime().isAfter(toInstant(expirydate)) ? expired : (status ?? created);

/** The date that goes with the status shown. */
export function getDate(response: HealthResponse): string | undefined {
  const status = getStatus(response);
  if (status === created) return response.datecreated;
  return status === expired ? response.expirydate : response.dateupdated;
}

/** Whether it still waits for the parent. */
export const isWaiting = (response?: HealthResponse): boolean =>
  !!response && [created, draft].some((status) => status === getStatus(response));
