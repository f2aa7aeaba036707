import { reducerOf } from '@/core/store/reducerOf';

export type FormState = {
  lastForm: Record<string, unknown>;
  lastFormUpdated: Record<string, unknown>;
  customFormData: Record<string, unknown>;
};

const initialState: FormState = {
  lastForm: {},
  lastFormUpdated: {},
  customFormData: {},
};

export const Form = {};

export const formReducer = reducerOf<FormState, never>(initialState, {});
