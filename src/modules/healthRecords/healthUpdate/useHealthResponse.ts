import { useQuery } from '@/core/reading/useQuery';
import { useAppSelector } from '@/core/store/useAppSelector';
import { wait } from '@/core/waits';
import { isScheduled } from '@/modules/appointments/groups/stages';
import type { AppointmentRecord } from '@/modules/appointments/types';

import { DEFAULT_RESPONSE_ID, HealthUpdateStatuses } from '../constants';
import { BabyBookService } from '../service';
import { isAwaitingAnswers } from './status';

/** Identifies a questionnaire. If several ids are set, only the first of these fields is used. */
type ResponseIds = {
  responseid?: string;
  /** The id of the appointment. */
  pqeid?: string;
  /** The token of the baby's patient record (a patient's data at one doctor), for the baby's latest questionnaire. */
  token?: string;
};

async function fetchResponse({ responseid, pqeid: appointmentId, token = '' }: ResponseIds) {
  if (responseid) {
    // `getHealthUpdateFormByID` doesn't reject if the back end refuses the questionnaire, so check the `result`.
    const { result, data: healthResponse } = await BabyBookService.getHealthUpdateFormByID(responseid);
    if (result !== 1) throw new Error('The questionnaire was refused.');
    return healthResponse;
  }
  if (appointmentId) return BabyBookService.getHealthUpdateFormByPqeid(appointmentId);
  return BabyBookService.getLatestHealthUpdateForm(token);
}

/** Fetches a questionnaire after `delayMs`. Fetches it again each time the screen regains focus. */
export function useHealthResponse({ responseid, pqeid: appointmentId, token }: ResponseIds, delayMs = 0) {
  const responseQuery = useQuery(
    async (isRefresh) => {
      if (!isRefresh) await wait(delayMs);
      return fetchResponse({ responseid, pqeid: appointmentId, token });
    },
    [responseid, appointmentId, token, delayMs],
    { enabled: !!(responseid || appointmentId || token), refetchOnFocus: true },
  );
  const { value: fetchedResponse, isLoaded, failure, refresh } = responseQuery;
  // The progress only reaches 1 when the parent submits the questionnaire on this phone. If this was after the last
  // fetch, the fetched status is outdated.
  const isSubmitted = useHealthUpdateProgress(fetchedResponse?.responseid) === 1;
  const response =
    fetchedResponse && isSubmitted ? { ...fetchedResponse, status: HealthUpdateStatuses.completed } : fetchedResponse;
  // If a refresh fails, keep using the previous response. The screen of the questionnaire fetches the response again.
  const hasFailed = responseQuery.hasFailed && !response;
  return { response, isLoaded, failure, hasFailed, refresh };
}

/** Returns the questionnaire for an upcoming appointment, unless the parents have already submitted it. */
export function useUnansweredQuestionnaire(appointment?: AppointmentRecord | null, delayMs?: number) {
  const isUpcoming = !!appointment && isScheduled(appointment);
  const responseIds: ResponseIds = isUpcoming ? { pqeid: appointment.pqeid, token: appointment.token } : {};
  const { response } = useHealthResponse(responseIds, delayMs);
  return isAwaitingAnswers(response) ? response : undefined;
}

/** Returns how much of the questionnaire the parent has completed on this phone, from 0 to 1. */
export const useHealthUpdateProgress = (responseid?: string): number =>
  useAppSelector((state) => state.HealthUpdate.progress[responseid || DEFAULT_RESPONSE_ID] ?? 0);
