import { logCrash } from '@/core/logging/logging';
import { COMMON_TAG_MESSAGES as reasons } from '@/core/logging/vocabulary';
import { persist } from '@/core/reading/persist';
import { readAs } from '@/core/replies/readAs';
import { reasonOf } from '@/core/replies/reasonOf';
import { orFound } from '@/core/requests/orFound';
import type { RequestFailure } from '@/core/requests/RequestFailure';
import { _get, _post } from '@/core/requests/requests';
import { store } from '@/core/store/store';

import { LOGCRASH_TAGS } from './constants';
import { ENDPOINTS } from './endpoints';
import { type AnswerReply, answerReply, type Survey, surveyReply } from './replies';
import { Feedback } from './slice';
import type { ConsultationAnswer, MissedAnswer, OrderAnswer, SurveyAnswer } from './types';

const report = (tag: string) => (failure: RequestFailure) => {
  const reason = reasonOf(failure, reasons.NO_RESPONSE);
  logCrash(tag, reason === reasons.NON_ARRAY ? reasons.NO_DATA : reason)(failure);
  throw failure;
};

/** Fetches a survey into the store. */
export async function getSurveyData(surveyid: string): Promise<Survey> {
  const request = _get(ENDPOINTS.surveydata(surveyid));
  const { survey } = await request.then(readAs(surveyReply)).catch(report(LOGCRASH_TAGS.GET_SURVEY_DATA));
  store.dispatch(Feedback.updateSurveyData({ surveyid, data: survey }));
  return survey;
}

/** The answered survey reaches the store a little later. */
export function submitSurveyData(surveyid: string, answer: SurveyAnswer): Promise<AnswerReply> {
  const post = async () => {
    const request = _post(ENDPOINTS.surveydata(surveyid), undefined, answer, { timeoutSeconds: 60 });
    const reply = await request.then(readAs(answerReply));
    persist(() => getSurveyData(surveyid)).catch(() => {});
    return reply;
  };
  const findSent = async (): Promise<AnswerReply | undefined> =>
    isAnsweredWith(answer, await getSurveyData(surveyid)) ? { result: 1, surveyid } : undefined;
  return orFound(post(), findSent, 'any failure').catch(report(LOGCRASH_TAGS.POST_SURVEY_DATA));
}

/** Another phone of the account may have given another answer. */
const isAnsweredWith = (answer: Partial<OrderAnswer & ConsultationAnswer & MissedAnswer>, { response }: Survey) =>
  !!response && response.orderrating === answer.orderrating && response.consultexperience === answer.consultexperience;
