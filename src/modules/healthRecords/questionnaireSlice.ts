import { reducerOf } from '@/core/store/reducerOf';

export type QuestionnaireState = Record<string, unknown>;

const initialState: QuestionnaireState = {};

export const Questionnaire = {};

export const questionnaireReducer = reducerOf<QuestionnaireState, never>(initialState, {});
