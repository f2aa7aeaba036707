import { logCrash } from '@/core/logging/logging';
import { COMMON_TAG_MESSAGES as reasons } from '@/core/logging/vocabulary';
import type { RequestFailure } from '@/core/requests/RequestFailure';
import { readAs } from '@/core/requests/readAs';
import { reasonOf } from '@/core/requests/reasonOf';
import { _get, _post } from '@/core/requests/requests';
import { type Callbacks, settle } from '@/core/requests/settle';
import { store } from '@/core/store/store';

import { LOGCRASH_TAGS } from './constants';
import { ENDPOINTS } from './endpoints';
import { type AnswerReply, answerReply, type Survey, surveyReply } from './replies';
import { Feedback } from './slice';
import type { SurveyAnswer } from './types';

const report = (tag: string) => (failure: RequestFailure) => {
  const reason = reasonOf(failure, reasons.NO_RESPONSE);
  logCrash(tag, reason === reasons.NON_ARRAY ? reasons.NO_DATA : reason)(failure);
  throw failure;
};

/** Fetches a survey into the store. */
export function getSurveyData(surveyid: string, callbacks?: Callbacks<Survey>): void {
  const fetch = async () => {
    const { survey } = await _get(ENDPOINTS.surveydata(surveyid)).then(readAs(surveyReply));
    store.dispatch(Feedback.updateSurveyData({ surveyid, data: survey }));
    return survey;
  };
  settle(fetch().catch(report(LOGCRASH_TAGS.GET_SURVEY_DATA)), callbacks);
}

/** The answered survey reaches the store a little after `success`. */
export function submitSurveyData(surveyid: string, answer: SurveyAnswer, callbacks?: Callbacks<AnswerReply>): void {
  const post = async () => {
    const reply = await _post(ENDPOINTS.surveydata(surveyid), undefined, answer).then(readAs(answerReply));
    getSurveyData(surveyid);
    return reply;
  };
  settle(post().catch(report(LOGCRASH_TAGS.POST_SURVEY_DATA)), callbacks);
}
