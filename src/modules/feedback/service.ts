import { getCurrentTime } from '@/core/clock';
import { logCrash } from '@/core/logging/logging';
import { COMMON_TAG_MESSAGES } from '@/core/logging/vocabulary';
import { createFreshFetcher } from '@/core/reading/createFreshFetcher';
import { checkOutcomeOnFailure } from '@/core/requests/checkOutcomeOnFailure';
import type { RequestFailure } from '@/core/requests/RequestFailure';
import { _get, _post } from '@/core/requests/requests';
import { describeBadResponse } from '@/core/schemas/describeBadResponse';
import { parseAs } from '@/core/schemas/parseAs';
import { store } from '@/core/store/store';

import { LOGCRASH_TAGS, surveyStatusCodes } from './constants';
import { ENDPOINTS } from './endpoints';
import { type SubmitResponse, type Survey, submitResponseSchema, surveyResponseSchema } from './schemas';
import { Feedback } from './slice';
import type { ConsultationAnswers, MissedConsultationAnswers, OrderAnswers, SurveyAnswers } from './types';

/** Returns the reason for the crash report, or '' if the request itself has failed. */
function getCrashReason(failure: RequestFailure): string {
  const reasonForEmptyBody = COMMON_TAG_MESSAGES.NO_RESPONSE;
  const reasonForInvalidBody = COMMON_TAG_MESSAGES.NO_DATA;
  const reason = describeBadResponse(failure, reasonForEmptyBody);
  // For an invalid body, `describeBadResponse` returns `NON_ARRAY`, but a survey isn't supposed to be an array.
  return reason === COMMON_TAG_MESSAGES.NON_ARRAY ? reasonForInvalidBody : reason;
}

const reportAndRethrow = (crashTag: string) => (failure: RequestFailure) => {
  logCrash(crashTag, getCrashReason(failure))(failure);
  throw failure;
};

const surveyFetcher = createFreshFetcher();

/** Fetches a survey and saves it in the store. */
export async function getSurveyData(surveyid: string): Promise<Survey> {
  const fetchSurvey = async () => {
    const response = await _get(ENDPOINTS.surveydata(surveyid));
    return parseAs(surveyResponseSchema)(response);
  };
  // `surveyFetcher` fetches the survey again if the patient sends answers before the response arrives.
  const { survey } = await surveyFetcher.fetchFresh(fetchSurvey).catch(reportAndRethrow(LOGCRASH_TAGS.GET_SURVEY_DATA));
  store.dispatch(Feedback.updateSurveyData({ surveyid, data: survey }));
  return survey;
}

/** The answers to any type of survey. Each type has only some of these fields. */
type AnyAnswers = Partial<OrderAnswers & ConsultationAnswers & MissedConsultationAnswers>;

export async function submitSurveyData(surveyid: string, answers: SurveyAnswers): Promise<SubmitResponse> {
  const getResponseIfSaved = async (): Promise<SubmitResponse | undefined> => {
    const survey = await getSurveyData(surveyid);
    const successResponse: SubmitResponse = { result: 1, surveyid };
    return hasAnswers(survey, answers) ? successResponse : undefined;
  };
  const request = _post(ENDPOINTS.surveydata(surveyid), undefined, answers, { timeoutSeconds: 60 }).then(
    parseAs(submitResponseSchema),
  );
  // The back end rejects answers that it has already saved, for example if the response to an earlier attempt was lost.
  // So after any failure, check whether the survey already contains the answers.
  const response = await checkOutcomeOnFailure(request, getResponseIfSaved, { checkAfter: 'any failure' }).catch(
    reportAndRethrow(LOGCRASH_TAGS.POST_SURVEY_DATA),
  );
  // A pending fetch can return the survey without these answers, so repeat all pending fetches.
  surveyFetcher.repeatPendingFetches();
  // Update the store now, and again with the complete survey if the following request succeeds.
  markAsAnsweredInStore(surveyid, answers);
  getSurveyData(surveyid).catch(() => {});
  return response;
}

function markAsAnsweredInStore(surveyid: string, answers: AnyAnswers): void {
  const { consultexperience, orderrating } = answers;
  const answeredSurvey = {
    ...store.getState().Feedback.allSurveys[surveyid],
    status: surveyStatusCodes.answered,
    responsedate: getCurrentTime().toISOString(),
    response: { consultexperience, orderrating },
  };
  store.dispatch(Feedback.updateSurveyData({ surveyid, data: answeredSurvey }));
}

/**
 * Whether the survey contains exactly these ratings. The patient may have sent different ratings from another phone.
 */
const hasAnswers = ({ response }: Survey, answers: AnyAnswers) =>
  !!response &&
  response.orderrating === answers.orderrating &&
  response.consultexperience === answers.consultexperience;
