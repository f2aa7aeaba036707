import { getCurrentTime } from '@/core/clock';
import { toInstant } from '@/core/dates/instants';

import { HealthUpdateStatuses } from '../constants';
import type { FetchedQuestionnaire } from './schemas';

const { completed, created, draft, expired } = HealthUpdateStatuses;

export function getStatus({ status, expirydate = '' }: FetchedQuestionnaire): string {
  if (status === completed) return status;
  const isExpired = getCurrentTime().isAfter(toInstant(expirydate));
  return isExpired ? expired : (status ?? created);
}

/** Returns the date to show next to the status. */
export function getDate(questionnaire: FetchedQuestionnaire): string | undefined {
  const status = getStatus(questionnaire);
  if (status === created) return questionnaire.datecreated;
  return status === expired ? questionnaire.expirydate : questionnaire.dateupdated;
}

export const isAwaitingAnswers = (questionnaire?: FetchedQuestionnaire): boolean =>
  !!questionnaire && [created, draft].some((status) => status === getStatus(questionnaire));
