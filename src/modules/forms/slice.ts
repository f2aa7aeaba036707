import { toISOString } from '@/core/dates/instants';
import { type ActionsOf, createReducer } from '@/core/store/createReducer';

import type { Drafts } from './drafts/drafts';

export type FormState = {
  lastForm: Drafts;
  /** The time when each draft was last saved, by the id of the draft. */
  lastFormUpdated: Record<string, string>;
  /**
   * Input of screens that don't use `FormComponent`, such as the text that the patient is typing in a chat. The keys
   * are `scope` (the feature) and `instanceID` (for example, the id of the chat).
   */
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
  'form/UPDATE_LAST_FORM': (state, { payload: drafts, lastUpdated }) => {
    const lastForm = { ...state.lastForm };
    const lastFormUpdated = { ...state.lastFormUpdated };
    for (const [draftID, draft] of Object.entries(drafts)) {
      const previousDraft = lastForm[draftID];
      const isSameVersion = previousDraft?.__version === draft.__version;
      lastForm[draftID] = isSameVersion ? { ...previousDraft, ...draft } : draft;
      lastFormUpdated[draftID] = lastUpdated;
    }
    return { ...state, lastForm, lastFormUpdated };
  },
  'form/ADD_CUSTOM_FORM_DATA': (state, { payload: { scope, instanceID, data } }) => {
    const instances = state.customFormData[scope];
    const updatedInstance = { ...instances?.[instanceID], ...data };
    const updatedInstances = { ...instances, [instanceID]: updatedInstance };
    return { ...state, customFormData: { ...state.customFormData, [scope]: updatedInstances } };
  },
});
