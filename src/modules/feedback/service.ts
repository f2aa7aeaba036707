import { readAs } from '@/core/requests/readAs';
import { reported } from '@/core/requests/reported';
import { _get } from '@/core/requests/requests';
import { type Callbacks, settle } from '@/core/requests/settle';
import { store } from '@/core/store/store';

import { ENDPOINTS } from './endpoints';
import { type Survey, surveyReply } from './replies';
import { Feedback } from './slice';

/** Fetches a survey into the store. */
export function getSurveyData(surveyid: string, callbacks?: Callbacks<Survey>): void {
  const fetch = async () => {
    const { survey } = await _get(ENDPOINTS.surveydata(surveyid)).then(readAs(surveyReply));
    store.dispatch(Feedback.updateSurveyData(surveyid, survey));
    return survey;
  };
  settle(reported('GET_SURVEY_DATA', fetch()), callbacks);
}
