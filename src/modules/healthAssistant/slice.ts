import { reducerOf } from '@/core/store/reducerOf';

export type SearchBotState = {
  sessionObj: Record<string, unknown>;
};

const initialState: SearchBotState = {
  sessionObj: {
    messages: [],
    questions: null,
    questionIndex: 0,
    responses: [],
    summary: '',
    editSummary: false,
    editedSummary: '',
    recoms: [],
    currSeqIndex: 0,
    doctorRecommendationsObj: {},
    doctorSearchFilters: {},
    lastValidFilterID: '',
  },
};

export const SearchBot = {};

export const searchBotReducer = reducerOf<SearchBotState, never>(initialState, {});
