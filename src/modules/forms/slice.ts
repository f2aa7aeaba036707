import { toISOString } from '@/core/dates/instants';
import { type ActionsOf, createReducer } from '@/core/store/createReducer';

import type { Drafts } from './drafts/drafts';

export type FormState = {
  lastForm: Drafts;
  /** When each draft was last written. */
  lastFormUpdated: Record<string, string>;
  /** By scope, then by instance. */
  customFormData: Record<string, Record<string, object>>;
};

const initialState: FormState = {
  lastForm: {},
  lastFormUpdated: {},
  customFormData: {},
};

export const Form = {
  updateLastForm: (payload: Drafts) =>
    ({ type: 'form/UPDATE_LAST_FORM', payload, lastUpdated: toISOString() }) as const,
  addCustomFormData: (payload: { scope: string; instanceID: string; data: object }) =>
    ({ type: 'form/ADD_CUSTOM_FORM_DATA', payload, lastUpdated: toISOString() }) as const,
};

export const formReducer = createReducer<FormState, ActionsOf<typeof Form>>(initialState, {
  'form/UPDATE_LAST_FORM': (state, { payload, lastUpdated }) => {
    const lastForm = { ...state.lastForm };
    const lastFormUpdated = { ...state.lastFormUpdated };
    for (const [formID, draft] of Object.entries(payload)) {
      const kept = lastForm[formID];
      lastForm[formID] = kept?.__version === draft.__version ? { ...kept, ...draft } : draft;
      lastFormUpdated[formID] = lastUpdated;
    }
    return { ...state, lastForm, lastFormUpdated };
  },
  'form/ADD_CUSTOM_FORM_DATA': (state, { payload: { scope, instanceID, data } }) => {
    const instances = state.customFormData[scope];
    const changed = { ...instances, [instanceID]: { ...instances?.[instanceID], ...data } };
    return { ...state, customFormData: { ...state.customFormData, [scope]: changed } };
  },
});
