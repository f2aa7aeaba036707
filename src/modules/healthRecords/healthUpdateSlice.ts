import { reducerOf } from '@/core/store/reducerOf';

export type HealthUpdateState = {
  selectedResponseID: string;
  form: Record<string, unknown>;
  progress: Record<string, number>;
};

const initialState: HealthUpdateState = {
  selectedResponseID: '',
  form: {
    DEFAULT_RESPONSE_ID: {
      form: {
        form_id: '',
        name: '',
        description: '',
        root_question_id: '',
        questions: null,
        accept_incomplete: true,
        version: 1,
      },
      progress: 0,
      extraInfo: {},
      answers: {},
    },
  },
  progress: { DEFAULT_RESPONSE_ID: 0 },
};

export const HealthUpdate = {};

export const healthUpdateReducer = reducerOf<HealthUpdateState, never>(initialState, {});
