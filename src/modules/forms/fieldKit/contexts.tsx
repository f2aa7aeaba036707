import { createContext, type ReactNode, useCallback, useContext } from 'react';

import { type ContextStore, createContextSelector, createContext as createStoreContext } from '@/core/contextStore';

import type { FormDefined } from '../types';
import { itemIDComparison } from './comparisons';
import type { FieldPatch, FormActions, FormData, FormFieldState, FormScrollRef } from './types';

const nothing = () => undefined;

const FormContext = createStoreContext<FormData>();
export const FormActionsContext = createContext<FormActions>({
  setFormField: nothing,
  setPageValidity: nothing,
  setIsRunning: nothing,
  addPositionRef: nothing,
  showMissing: nothing,
});
/** Whatever a form shares with its pages. */
const FormSharedActionsContext = createContext<FormDefined>(null);
/** For the scroll view of the page that is shown. */
export const FormScrollRefContext = createContext<FormScrollRef | undefined>(undefined);
export const FormFieldNameContext = createContext<string | null>(null);
export const FormFieldComparisonLogicContext = createContext(itemIDComparison);

type ProviderProps = {
  formContext: ContextStore<FormData>;
  formActions: FormActions;
  formSharedActions?: unknown;
  formScrollRef?: FormScrollRef;
  children?: ReactNode;
};

/** Hands a form down to its fields. One within another hides the outer one. */
export const FormContextProvider = (props: ProviderProps) => (
  <FormContext value={props.formContext}>
    <FormActionsContext value={props.formActions}>
      <FormSharedActionsContext value={props.formSharedActions}>
        <FormScrollRefContext value={props.formScrollRef}>{props.children}</FormScrollRefContext>
      </FormSharedActionsContext>
    </FormActionsContext>
  </FormContext>
);

const useFormSelector = createContextSelector(FormContext);

/** What a form's screens need, under one name. All forms share these: a field reads the nearest one above it. */
export const createFormHelpers = () => ({
  FormContextProvider,
  FormContext,
  FormActionsContext,
  FormSharedActionsContext,
  useFormSelector,
});

export function useFieldName(fieldName?: string): string {
  const around = useContext(FormFieldNameContext);
  return fieldName || around || '';
}

/** One field of the nearest form; without a name, the one whose frame lies around the caller. */
export function useFormField<Value = FormDefined>(fieldName?: string) {
  const name = useFieldName(fieldName);
  const { setFormField } = useContext(FormActionsContext);
  const field: FormFieldState<Value> | undefined = useFormSelector((formData) => formData[name]);
  return { field, setField: useCallback((patch: FieldPatch) => setFormField(name, patch), [name, setFormField]) };
}
