import { type ActionsOf, createReducer } from '@/core/store/createReducer';

import { DEFAULT_RESPONSE_ID } from './constants';
import type { HealthForm, HealthResponse } from './healthUpdate/schemas';

export type HealthAnswer = { answer?: unknown; extradata?: Record<string, unknown> };

export type HealthUpdateEntry = {
  form?: HealthForm;
  progress?: number;
  /** The server's record of the response, without its answers. */
  extraInfo?: Partial<Omit<HealthResponse, 'answers'>>;
  answers?: Record<string, HealthAnswer>;
};

/** Both maps go by response id. Only `progress`, from 0 to 1, outlasts a restart. */
export type HealthUpdateState = {
  selectedResponseID: string;
  form: Record<string, HealthUpdateEntry>;
  progress: Record<string, number>;
};

const initialState: HealthUpdateState = {
  selectedResponseID: '',
  form: {
    [DEFAULT_RESPONSE_ID]: {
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
  progress: { [DEFAULT_RESPONSE_ID]: 0 },
};

type Setting<Field extends keyof HealthUpdateEntry> = { responseID: string } & Required<Pick<HealthUpdateEntry, Field>>;

export const HealthUpdate = {
  setHealthUpdateProgress: (payload: Setting<'progress'>) => ({ type: 'SET_HEALTHUPDATE_PROGRESS', payload }) as const,
  setHealthForm: (payload: Setting<'form'>) => ({ type: 'SET_HEALTHFORM', payload }) as const,
  setHealthFormAnswers: (payload: Setting<'answers'>) => ({ type: 'SET_HEALTHFORM_ANSWERS', payload }) as const,
  setHealthFormExtraInfo: (payload: Setting<'extraInfo'>) => ({ type: 'SET_HEALTHFORM_EXTRAINFO', payload }) as const,
  setHealthFormResponseID: (payload: string) => ({ type: 'SET_HEALTHFORM_RESPONSEID', payload }) as const,
  updateHealthFormAnswers: (payload: { responseID: string; questionID: string } & HealthAnswer) =>
    ({ type: 'UPDATE_HEALTHFORM_ANSWERS', payload }) as const,
};

const withFields = (
  state: HealthUpdateState,
  { responseID, ...fields }: { responseID: string } & HealthUpdateEntry,
) => ({
  ...state,
  form: { ...state.form, [responseID]: { ...state.form[responseID], ...fields } },
});

export const healthUpdateReducer = createReducer<HealthUpdateState, ActionsOf<typeof HealthUpdate>>(initialState, {
  SET_HEALTHUPDATE_PROGRESS: (state, { payload }) => ({
    ...withFields(state, payload),
    progress: { ...state.progress, [payload.responseID]: payload.progress },
  }),
  SET_HEALTHFORM: (state, { payload }) => withFields(state, payload),
  SET_HEALTHFORM_ANSWERS: (state, { payload }) => withFields(state, payload),
  SET_HEALTHFORM_EXTRAINFO: (state, { payload }) => withFields(state, payload),
  SET_HEALTHFORM_RESPONSEID: (state, { payload }) => ({ ...state, selectedResponseID: payload }),
  UPDATE_HEALTHFORM_ANSWERS: (state, { payload: { responseID, questionID, answer, extradata } }) =>
    withFields(state, {
      responseID,
      answers: { ...state.form[responseID]?.answers, [questionID]: { answer, extradata } },
    }),
});
