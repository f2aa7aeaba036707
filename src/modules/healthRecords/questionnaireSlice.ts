import { type ActionsOf, createReducer } from '@/core/store/createReducer';

type SavedResponse = { session_id?: string; [field: string]: unknown };

/** The saved responses by session id. */
export type QuestionnaireState = Record<string, SavedResponse>;

const initialState: QuestionnaireState = {};

export const Questionnaire = {
  /** @unused */
  saveQuestionnaireResponse: (payload?: SavedResponse) => ({ type: 'Questionnaire/SaveResponse', payload }) as const,
};

export const questionnaireReducer = createReducer<QuestionnaireState, ActionsOf<typeof Questionnaire>>(initialState, {
  'Questionnaire/SaveResponse': (state, { payload }) =>
    payload?.session_id ? { ...state, [payload.session_id]: payload } : state,
});
