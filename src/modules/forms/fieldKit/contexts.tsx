/*
 * Carries the state and the actions of a form down to its fields through React contexts. The
 * provider spreads one form over four contexts: the field states live in a store context that is
 * read through a selector, while the actions and the scroll ref use plain ones. `useFormField`
 * joins both sides for a field: it resolves the name, selects that entry of the states, and binds
 * `setFormField` to the name.
 */
import { createContext, type ReactNode, useCallback, useContext } from 'react';

import { type ContextStore, createContextSelector, createContext as createStoreContext } from '@/core/contextStore';

import type { AnyValue } from '../types';
import { itemIDComparison } from './comparisons';
import type { FieldPatch, FieldStates, FormActions, FormFieldState, FormScrollRef } from './types';

const doNothing = () => undefined;

const FormContext = createStoreContext<FieldStates>();
/**
 * Outside a provider, these defaults drop every write, and `addPositionRef` returns undefined,
 * which React accepts as a `ref`.
 */
export const FormActionsContext = createContext<FormActions>({
  setFormField: doNothing,
  setPageValidity: doNothing,
  setIsRunning: doNothing,
  addPositionRef: doNothing,
  showMissing: doNothing,
});
const FormSharedActionsContext = createContext<AnyValue>(null);
export const FormScrollRefContext = createContext<FormScrollRef | undefined>(undefined);
export const FormFieldNameContext = createContext<string | null>(null);
export const FormFieldComparisonLogicContext = createContext(itemIDComparison);

type ProviderProps = {
  formContext: ContextStore<FieldStates>;
  formActions: FormActions;
  formSharedActions?: unknown;
  formScrollRef?: FormScrollRef;
  children?: ReactNode;
};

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

/** Returns the contexts and the hook for the pages of a form. All forms share the same contexts. */
export const createFormHelpers = () => ({
  FormContextProvider,
  FormContext,
  FormActionsContext,
  FormSharedActionsContext,
  useFormSelector,
});

export function useFieldName(fieldName?: string): string {
  const surroundingFieldName = useContext(FormFieldNameContext);
  return fieldName || surroundingFieldName || '';
}

/** If `fieldName` is missing, uses the name of the surrounding `FormField`. */
export function useFormField<Value = AnyValue>(fieldName?: string) {
  const name = useFieldName(fieldName);
  const { setFormField } = useContext(FormActionsContext);
  // `setFormField` copies only the changed field, so the selected object of the other fields stays
  // the same and gives them no reason to render.
  const field: FormFieldState<Value> | undefined = useFormSelector((formData) => formData[name]);
  // Must stay stable between renders, because `FieldText` validates again whenever `setField`
  // changes.
  const setField = useCallback((patch: FieldPatch) => setFormField(name, patch), [name, setFormField]);
  return { field, setField };
}
