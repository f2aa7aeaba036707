/*
 * Keeps surveys and form drafts in the store, each in a record keyed by id. The creators in
 * `Feedback` build the actions, and `feedbackReducer` copies the record with one entry replaced.
 */
import { type ActionsOf, createReducer } from '@/core/store/createReducer';

import type { Survey } from './schemas';
import type { FormDraft } from './types';

export type FeedbackState = {
  allSurveys: Record<string, Survey>;
  /** Drafts of forms. The key contains the type of the form, and the id of the survey, booking request or order. */
  lastForm: Record<string, FormDraft>;
};

const initialState: FeedbackState = {
  allSurveys: {},
  lastForm: {},
};

export const Feedback = {
  // The payload replaces the stored survey and isn't merged with it. A caller that changes a few
  // fields must spread the stored survey first, as `markAsAnsweredInStore` does.
  updateSurveyData: ({ surveyid, data }: { surveyid: string; data: Survey }) =>
    ({ type: 'feedback/UPDATE_SURVEYS', id: surveyid, payload: data }) as const,
  updateSurveyForm: ({ draftKey, formData }: { draftKey: string; formData: FormDraft }) =>
    ({ type: 'feedback/UPDATE_LASTFORM', id: draftKey, payload: formData }) as const,
};

export const feedbackReducer = createReducer<FeedbackState, ActionsOf<typeof Feedback>>(initialState, {
  'feedback/UPDATE_SURVEYS': (state, { id, payload }) => ({
    ...state,
    allSurveys: { ...state.allSurveys, [id]: payload },
  }),
  'feedback/UPDATE_LASTFORM': (state, { id, payload }) => ({
    ...state,
    lastForm: { ...state.lastForm, [id]: payload },
  }),
});
