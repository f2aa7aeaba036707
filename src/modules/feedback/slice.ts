import { reducerOf } from '@/core/store/reducerOf';

export type FeedbackState = {
  allSurveys: Record<string, unknown>;
  lastForm: Record<string, unknown>;
};

const initialState: FeedbackState = {
  allSurveys: {},
  lastForm: {},
};

export const Feedback = {};

export const feedbackReducer = reducerOf<FeedbackState, never>(initialState, {});
