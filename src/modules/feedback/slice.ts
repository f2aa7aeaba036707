import { type ActionsOf, reducerOf } from '@/core/store/reducerOf';

import type { Survey } from './replies';

export type FeedbackState = {
  allSurveys: Record<string, Survey>;
  lastForm: Record<string, unknown>;
};

const initialState: FeedbackState = {
  allSurveys: {},
  lastForm: {},
};

export const Feedback = {
  updateSurveyData: (surveyid: string, data: Survey) =>
    ({ type: 'feedback/UPDATE_SURVEY_DATA', surveyid, data }) as const,
};

export const feedbackReducer = reducerOf<FeedbackState, ActionsOf<typeof Feedback>>(initialState, {
  'feedback/UPDATE_SURVEY_DATA': (state, { surveyid, data }) => ({
    ...state,
    allSurveys: { ...state.allSurveys, [surveyid]: data },
  }),
});
