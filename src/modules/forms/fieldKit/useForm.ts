import { createRef, useMemo, useRef, useState } from 'react';

import { useContextValue } from '@/core/contextStore';

import { scrollToField } from '../scrollToField';
import type { PositionRef, ScrollRef } from '../types';
import type { FieldStates, FormActions, FormFieldState, FormScrollRef } from './types';

export function isFieldValid(field?: FormFieldState): boolean {
  const isEmptyAndOptional = field?.value == null && field?.required === false;
  return field?.valid === true || isEmptyAndOptional;
}

/**
 * Keeps the state of a form. Don't use this hook for new forms: `useFormItems` replaces it.
 *
 * When a field changes, only that field and the component that calls this hook render again. For a nested form, pass
 * the `scrollRef` of the outer form, so that `showMissing` can scroll to the nested fields.
 */
export function useForm(initialFormData: FieldStates | (() => FieldStates) = {}, outerScrollRef?: FormScrollRef) {
  const [formData, setFormData] = useState(initialFormData);
  const [validityByPage, setValidityByPage] = useState<Record<string, boolean>>({});
  const [isRunning, setIsRunning] = useState(false);
  const contextFormData = useContextValue(formData);
  const ownScrollRef: ScrollRef = useRef(null);
  const scrollRef = outerScrollRef ?? ownScrollRef;

  const formActions = useMemo((): FormActions => {
    const positionRefs = new Map<string, PositionRef>();
    return {
      setIsRunning,
      setFormField: (fieldName, patch) =>
        setFormData((previousData) => {
          const previousField = previousData[fieldName];
          const changes = typeof patch === 'function' ? patch(previousField) : patch;
          return { ...previousData, [fieldName]: { ...previousField, ...changes } };
        }),
      setPageValidity(page, fieldNames) {
        const isPageValid = fieldNames.every((fieldName) => isFieldValid(contextFormData.getState()[fieldName]));
        setValidityByPage((previousValidity) =>
          previousValidity[page] === isPageValid ? previousValidity : { ...previousValidity, [page]: isPageValid },
        );
        setIsRunning(false);
      },
      addPositionRef(fieldName) {
        const positionRef: PositionRef = createRef();
        positionRefs.set(fieldName, positionRef);
        return positionRef;
      },
      showMissing(fieldNames) {
        const getInvalidNames = (data: FieldStates) => fieldNames.filter((fieldName) => !isFieldValid(data[fieldName]));
        // Check the latest data, because a field may have become valid since the last render.
        setFormData((newestData) => {
          const invalidNames = getInvalidNames(newestData);
          if (!invalidNames.length) return newestData;
          const markedFields = invalidNames.map((fieldName) => [fieldName, { ...newestData[fieldName], valid: false }]);
          return { ...newestData, ...Object.fromEntries(markedFields) };
        });

        const [firstInvalidName] = getInvalidNames(contextFormData.getState());
        if (firstInvalidName === undefined) return;
        scrollToField(positionRefs.get(firstInvalidName)?.current, scrollRef.current);
      },
    };
  }, [contextFormData, scrollRef]);

  const areFieldsValid = Object.values(formData).every(isFieldValid);
  const arePagesValid = Object.values(validityByPage).every(Boolean);
  const isFormValid = !isRunning && areFieldsValid && arePagesValid;
  return { formData, contextFormData, setFormData, isFormValid, formActions, scrollRef };
}
