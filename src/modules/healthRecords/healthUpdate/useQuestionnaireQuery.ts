import { useQuery } from '@/core/reading/useQuery';
import { useAppSelector } from '@/core/store/useAppSelector';
import { wait } from '@/core/waits';
import { isScheduled } from '@/modules/appointments/groups/stages';
import type { AppointmentRecord } from '@/modules/appointments/types';

import { DEFAULT_RESPONSE_ID, HealthUpdateStatuses } from '../constants';
import { BabyBookService } from '../service';
import { isAwaitingAnswers } from './status';

/** If several ids are set, only the first of these fields is used. */
type QuestionnaireIds = {
  responseid?: string;
  /** The id of the appointment. */
  pqeid?: string;
  /** The token of the baby's patient record, for the baby's latest questionnaire. */
  token?: string;
};

async function fetchQuestionnaire(responseid?: string, appointmentId?: string, recordToken = '') {
  if (responseid) {
    // `getHealthUpdateFormByID` doesn't reject if the back end refuses the request, so check the `result`.
    const { result, data: questionnaire } = await BabyBookService.getHealthUpdateFormByID(responseid);
    if (result !== 1) throw new Error('The questionnaire was refused.');
    return questionnaire;
  }
  if (appointmentId) return BabyBookService.getHealthUpdateFormByPqeid(appointmentId);
  return BabyBookService.getLatestHealthUpdateForm(recordToken);
}

/** The saved progress only reaches 1 when the parent submits the questionnaire. */
export const isProgressComplete = (savedProgress: number): boolean => savedProgress === 1;

export function useQuestionnaireQuery(ids: QuestionnaireIds, automaticFetchDelayMs = 0) {
  const { responseid, pqeid: appointmentId, token: recordToken } = ids;
  const questionnaireQuery = useQuery(
    async (isRefresh) => {
      if (!isRefresh) await wait(automaticFetchDelayMs);
      return fetchQuestionnaire(responseid, appointmentId, recordToken);
    },
    [responseid, appointmentId, recordToken, automaticFetchDelayMs],
    { enabled: !!(responseid || appointmentId || recordToken), refetchOnFocus: true },
  );
  const { value: fetchedQuestionnaire, isLoaded, failure, hasFailed: hasFetchFailed, refresh } = questionnaireQuery;
  const savedProgress = useQuestionnaireProgress(fetchedQuestionnaire?.responseid);
  // The fetched status may be older than the submission on this phone.
  const isSubmittedOnPhone = isProgressComplete(savedProgress);
  const questionnaire =
    fetchedQuestionnaire && isSubmittedOnPhone
      ? { ...fetchedQuestionnaire, status: HealthUpdateStatuses.completed }
      : fetchedQuestionnaire;
  // If only a refresh has failed, the previous questionnaire can still be shown.
  const hasFailed = hasFetchFailed && !questionnaire;
  return { response: questionnaire, isLoaded, failure, hasFailed, refresh };
}

export function useUnansweredQuestionnaire(appointment?: AppointmentRecord | null, automaticFetchDelayMs?: number) {
  const isUpcoming = !!appointment && isScheduled(appointment);
  // Without ids, `useQuestionnaireQuery` fetches nothing.
  const ids: QuestionnaireIds = isUpcoming ? { pqeid: appointment.pqeid, token: appointment.token } : {};
  const { response: questionnaire } = useQuestionnaireQuery(ids, automaticFetchDelayMs);
  return isAwaitingAnswers(questionnaire) ? questionnaire : undefined;
}

/** Returns how far the user has got in the questionnaire, from 0 to 1. The phone saves this value. */
export const useQuestionnaireProgress = (responseid?: string): number =>
  useAppSelector((state) => state.HealthUpdate.progress[responseid || DEFAULT_RESPONSE_ID] ?? 0);
