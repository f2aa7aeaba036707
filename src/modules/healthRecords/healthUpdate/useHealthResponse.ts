import { useRead } from '@/core/reading/useRead';
import { useAppSelector } from '@/core/store/useAppSelector';
import { wait } from '@/core/waits';
import { isScheduled } from '@/modules/appointments/groups/stages';
import type { AppointmentRecord } from '@/modules/appointments/types';

import { DEFAULT_RESPONSE_ID, HealthUpdateStatuses } from '../constants';
import { BabyBookService } from '../service';
import { isWaiting } from './status';

/** The first that is given counts: a questionnaire's own id, its appointment, or the baby whose latest it is. */
type Wanted = { responseid?: string; pqeid?: string; token?: string };

async function fetchResponse({ responseid, pqeid, token = '' }: Wanted) {
  if (!responseid)
    return pqeid ? BabyBookService.getHealthUpdateFormByPqeid(pqeid) : BabyBookService.getLatestHealthUpdateForm(token);
  const { result, data } = await BabyBookService.getHealthUpdateFormByID(responseid);
  if (result !== 1) throw new Error('The questionnaire was refused.');
  return data;
}

/** Fetches a questionnaire whenever the patient comes to the screen, then so many milliseconds later. */
export function useHealthResponse({ responseid, pqeid, token }: Wanted, delay = 0) {
  const { value, isLoaded, failure, hasFailed, refresh } = useRead(
    async (isAskedFor) => {
      if (!isAskedFor) await wait(delay);
      return fetchResponse({ responseid, pqeid, token });
    },
    [responseid, pqeid, token, delay],
    { enabled: !!(responseid || pqeid || token), refetchOnFocus: true },
  );
  // Once it is submitted here, an older answer doesn't count.
  const isSubmitted = useHealthUpdateProgress(value?.responseid) === 1;
  const response = value && isSubmitted ? { ...value, status: HealthUpdateStatuses.completed } : value;
  /** What is known of it stays: its own screen fetches it anew. */
  return { response, isLoaded, failure, hasFailed: hasFailed && !response, refresh };
}

/** What a doctor asks before this visit, while the answers are awaited. */
export function useOpenQuestions(visit?: AppointmentRecord | null, delay?: number) {
  const wanted: Wanted = visit && isScheduled(visit) ? { pqeid: visit.pqeid, token: visit.token } : {};
  const { response } = useHealthResponse(wanted, delay);
  return isWaiting(response) ? response : undefined;
}

/** From 0 to 1. */
export const useHealthUpdateProgress = (responseid?: string): number =>
  useAppSelector((state) => state.HealthUpdate.progress[responseid || DEFAULT_RESPONSE_ID] ?? 0);
