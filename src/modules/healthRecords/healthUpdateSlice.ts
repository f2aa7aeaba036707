import { type ActionsOf, createReducer } from '@/core/store/createReducer';

import { DEFAULT_RESPONSE_ID } from './constants';
import type { FetchedQuestionnaire, HealthForm } from './healthUpdate/schemas';

export type HealthAnswer = { answer?: unknown; extradata?: Record<string, unknown> };

type HealthUpdateEntry = {
  form?: HealthForm;
  /** From 0 to 1. */
  progress?: number;
  /** The other fields of the fetched questionnaire, for example its status and its dates. */
  extraInfo?: Partial<Omit<FetchedQuestionnaire, 'answers'>>;
  /** The parents' answers by question id. */
  answers?: Record<string, HealthAnswer>;
};

/** The id of the parents' answers to one questionnaire. */
type ResponseID = string;

/**
 * A health update is a questionnaire about a baby, which the doctor sends to the parents before an appointment. Each
 * questionnaire has one response, which contains the parents' answers.
 */
export type HealthUpdateState = {
  selectedResponseID: ResponseID;
  form: Record<ResponseID, HealthUpdateEntry>;
  /** Only this field of the slice is saved on the phone. */
  progress: Record<ResponseID, number>;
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

type FieldPayload<Field extends keyof HealthUpdateEntry> = { responseID: string } & Required<
  Pick<HealthUpdateEntry, Field>
>;

export const HealthUpdate = {
  setHealthUpdateProgress: (payload: FieldPayload<'progress'>) =>
    ({ type: 'SET_HEALTHUPDATE_PROGRESS', payload }) as const,
  setHealthForm: (payload: FieldPayload<'form'>) => ({ type: 'SET_HEALTHFORM', payload }) as const,
  setHealthFormAnswers: (payload: FieldPayload<'answers'>) => ({ type: 'SET_HEALTHFORM_ANSWERS', payload }) as const,
  setHealthFormExtraInfo: (payload: FieldPayload<'extraInfo'>) =>
    ({ type: 'SET_HEALTHFORM_EXTRAINFO', payload }) as const,
  setHealthFormResponseID: (payload: string) => ({ type: 'SET_HEALTHFORM_RESPONSEID', payload }) as const,
  updateHealthFormAnswers: (payload: { responseID: string; questionID: string } & HealthAnswer) =>
    ({ type: 'UPDATE_HEALTHFORM_ANSWERS', payload }) as const,
};

function updateEntry(
  state: HealthUpdateState,
  { responseID, ...newFields }: { responseID: string } & HealthUpdateEntry,
): HealthUpdateState {
  const updatedEntry = { ...state.form[responseID], ...newFields };
  return { ...state, form: { ...state.form, [responseID]: updatedEntry } };
}

export const healthUpdateReducer = createReducer<HealthUpdateState, ActionsOf<typeof HealthUpdate>>(initialState, {
  SET_HEALTHUPDATE_PROGRESS: (state, { payload }) => ({
    ...updateEntry(state, payload),
    progress: { ...state.progress, [payload.responseID]: payload.progress },
  }),
  SET_HEALTHFORM: (state, { payload }) => updateEntry(state, payload),
  SET_HEALTHFORM_ANSWERS: (state, { payload }) => updateEntry(state, payload),
  SET_HEALTHFORM_EXTRAINFO: (state, { payload }) => updateEntry(state, payload),
  SET_HEALTHFORM_RESPONSEID: (state, { payload }) => ({ ...state, selectedResponseID: payload }),
  UPDATE_HEALTHFORM_ANSWERS: (state, { payload: { responseID, questionID, answer, extradata } }) => {
    const previousAnswers = state.form[responseID]?.answers;
    const answers = { ...previousAnswers, [questionID]: { answer, extradata } };
    return updateEntry(state, { responseID, answers });
  },
});
