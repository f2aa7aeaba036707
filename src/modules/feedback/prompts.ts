import { Platform } from 'react-native';

import { enqueue as createEnqueuer } from '@/core/navigation/queue';
import { getActiveCall } from '@/core/navigation/queueCalls';
import type { QueuedRoute } from '@/core/navigation/queuedRoute';
import { retryWithTimeout } from '@/core/reading/retry';
import { parseWith } from '@/core/schemas/parseAs';
import { store } from '@/core/store/store';
import { ensureDoctorAndPatient } from '@/modules/queueTokens/service';

import { feedbackPromptKeys, feedbackTypes, surveyStatusCodes } from './constants';
import { ScreenNames } from './routeNames';
import { type Survey, surveyEventSchema } from './schemas';
import { getSurveyData } from './service';
import { Feedback } from './slice';

const fetchTimeoutMs = 60_000;

/** Returns the route of a survey's first modal. Returns undefined if the survey is already answered or has expired. */
function getPromptRoute(surveyid: string, survey: Survey): QueuedRoute | undefined {
  if (survey.status !== surveyStatusCodes.pending) return undefined;
  const feedbackType = survey.feedbacktype;
  switch (feedbackType) {
    case feedbackTypes.virtual_consult:
    case feedbackTypes.inperson_consult:
      return { name: ScreenNames.ConfirmConsultDone, params: { data: survey, surveyid, source: 'PUSHNOTIF' } };
    case feedbackTypes.medicine_order:
    case feedbackTypes.variro_order:
    case feedbackTypes.homeservice_order: {
      const __modifierKey = feedbackPromptKeys[feedbackType];
      return { name: ScreenNames.StarRating, params: { __modifierKey, data: survey, surveyid } };
    }
    default:
      return undefined;
  }
}

/** Fetches a survey and returns the route of its first modal. Returns undefined if the patient can't answer it. */
export async function findSurveyPrompt(surveyid: string): Promise<QueuedRoute | undefined> {
  const survey = await retryWithTimeout(() => getSurveyData(surveyid), fetchTimeoutMs).catch(() => undefined);
  if (!survey) return undefined;
  const promptRoute = getPromptRoute(surveyid, survey);
  const { token: patientRecordToken } = survey;
  // The modal about a consultation shows the doctor's name, so the doctor has to be in the store.
  if (promptRoute) await ensureDoctorAndPatient(patientRecordToken);
  return promptRoute;
}

/** Passes the route of the survey's first modal to `navigate`, if the patient can still answer the survey. */
export async function redirectSurveyPrompt(surveyid: string, navigate: (route: QueuedRoute) => unknown): Promise<void> {
  const promptRoute = await findSurveyPrompt(surveyid);
  if (promptRoute) await navigate(promptRoute);
}

/**
 * Handles the socket event for a new survey. On iOS, opens the survey, except during a call with a doctor. On other
 * systems, only saves the survey, and the patient can open it with a button.
 */
export async function onReceiveFeedback(eventData: unknown): Promise<void> {
  const event = parseWith(surveyEventSchema, eventData);
  if (!event) return;
  const { _id: surveyid, ...survey } = event;
  const isSurveyStored = !!store.getState().Feedback.allSurveys[surveyid];
  if (isSurveyStored) return;
  if (Platform.OS !== 'ios') {
    store.dispatch(Feedback.updateSurveyData({ surveyid, data: survey }));
    return;
  }
  const activeCall = await getActiveCall();
  // Don't interrupt the call. The screen with the details of the consultation or order will fetch the survey.
  if (activeCall) return;
  const addToNavigationQueue = createEnqueuer('SOCKET');
  await redirectSurveyPrompt(surveyid, addToNavigationQueue);
}
