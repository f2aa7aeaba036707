import { getCurrentTime } from '@/core/clock';
import { logCrash } from '@/core/logging/logging';
import { COMMON_TAG_MESSAGES as reasons } from '@/core/logging/vocabulary';
import { createReadGuard } from '@/core/reading/createReadGuard';
import type { RequestFailure } from '@/core/requests/RequestFailure';
import { _get, _post } from '@/core/requests/requests';
import { verifyOnFailure } from '@/core/requests/verifyOnFailure';
import { describeBadResponse } from '@/core/schemas/describeBadResponse';
import { parseAs } from '@/core/schemas/parseAs';
import { store } from '@/core/store/store';

import { LOGCRASH_TAGS, surveyStatusCodes } from './constants';
import { ENDPOINTS } from './endpoints';
import { type AnswerResponse, answerResponseSchema, type Survey, surveyResponseSchema } from './schemas';
import { Feedback } from './slice';
import type { ConsultationAnswer, MissedAnswer, OrderAnswer, SurveyAnswer } from './types';

const report = (tag: string) => (failure: RequestFailure) => {
  const reason = describeBadResponse(failure, reasons.NO_RESPONSE);
  logCrash(tag, reason === reasons.NON_ARRAY ? reasons.NO_DATA : reason)(failure);
  throw failure;
};

const surveys = createReadGuard();

/** Fetches a survey into the store. */
export async function getSurveyData(surveyid: string): Promise<Survey> {
  const ask = async () => parseAs(surveyResponseSchema)(await _get(ENDPOINTS.surveydata(surveyid)));
  const { survey } = await surveys.read(ask).catch(report(LOGCRASH_TAGS.GET_SURVEY_DATA));
  store.dispatch(Feedback.updateSurveyData({ surveyid, data: survey }));
  return survey;
}

type AnyAnswer = Partial<OrderAnswer & ConsultationAnswer & MissedAnswer>;

/** Sends the answer, and keeps it until the survey is read anew: nobody is asked again because that fails. */
export async function submitSurveyData(surveyid: string, answer: SurveyAnswer): Promise<AnswerResponse> {
  const request = _post(ENDPOINTS.surveydata(surveyid), undefined, answer, { timeoutSeconds: 60 });
  const findSent = async (): Promise<AnswerResponse | undefined> =>
    isAnsweredWith(answer, await getSurveyData(surveyid)) ? { result: 1, surveyid } : undefined;
  const reply = await verifyOnFailure(request.then(parseAs(answerResponseSchema)), findSent, 'any failure').catch(
    report(LOGCRASH_TAGS.POST_SURVEY_DATA),
  );
  surveys.invalidate();
  const { consultexperience, orderrating }: AnyAnswer = answer;
  const answered = {
    ...store.getState().Feedback.allSurveys[surveyid],
    status: surveyStatusCodes.answered,
    responsedate: getCurrentTime().toISOString(),
    response: { consultexperience, orderrating },
  };
  store.dispatch(Feedback.updateSurveyData({ surveyid, data: answered }));
  getSurveyData(surveyid).catch(() => {});
  return reply;
}

/** Another phone of the account may have given another answer. */
const isAnsweredWith = (answer: AnyAnswer, { response }: Survey) =>
  !!response && response.orderrating === answer.orderrating && response.consultexperience === answer.consultexperience;
