import { Platform } from 'react-native';

import { enqueue } from '@/core/navigation/queue';
import { getActiveCall } from '@/core/navigation/queueCalls';
import type { QueuedRoute } from '@/core/navigation/queueEntry';
import { retryWithTimeout } from '@/core/reading/retry';
import { parseWith } from '@/core/schemas/parseAs';
import { store } from '@/core/store/store';
import { ensureDoctorAndPatient } from '@/modules/queueTokens/service';

import { feedbackPromptKeys, feedbackTypes, surveyStatusCodes } from './constants';
import { ScreenNames } from './routeNames';
import { type Survey, surveyEvent } from './schemas';
import { getSurveyData } from './service';
import { Feedback } from './slice';

function promptOf(surveyid: string, data: Survey): QueuedRoute | undefined {
  if (data.status !== surveyStatusCodes.pending) return;
  const kind = data.feedbacktype;
  switch (kind) {
    case feedbackTypes.virtual_consult:
    case feedbackTypes.inperson_consult:
      return { name: ScreenNames.ConfirmConsultDone, params: { data, surveyid, source: 'PUSHNOTIF' } };
    case feedbackTypes.medicine_order:
    case feedbackTypes.variro_order:
    case feedbackTypes.homeservice_order:
      return { name: ScreenNames.StarRating, params: { __modifierKey: feedbackPromptKeys[kind], data, surveyid } };
    default:
      return undefined;
  }
}

/** The modal that asks for a survey's answer; none for one that is answered, expired or doesn't come for a minute. */
export async function findSurveyPrompt(surveyid: string): Promise<QueuedRoute | undefined> {
  const survey = await retryWithTimeout(() => getSurveyData(surveyid), 60_000).catch(() => undefined);
  const prompt = survey && promptOf(surveyid, survey);
  // It asks about a doctor by name.
  if (prompt) await ensureDoctorAndPatient(survey.token);
  return prompt;
}

export async function redirectSurveyPrompt(surveyid: string, navigate: (entry: QueuedRoute) => unknown): Promise<void> {
  const prompt = await findSurveyPrompt(surveyid);
  if (prompt) await navigate(prompt);
}

/** The socket tells of a new survey. Only iOS asks at once; elsewhere it waits for its rate button. */
export async function onReceiveFeedback(given: unknown): Promise<void> {
  const event = parseWith(surveyEvent, given);
  if (!event) return;
  const { _id: surveyid, ...data } = event;
  if (store.getState().Feedback.allSurveys[surveyid]) return;
  if (Platform.OS !== 'ios') store.dispatch(Feedback.updateSurveyData({ surveyid, data }));
  else if (!(await getActiveCall())) await redirectSurveyPrompt(surveyid, enqueue('SOCKET'));
}
