import { createRef, useMemo, useRef, useState } from 'react';

import { useContextValue } from '@/core/contextStore';

import { goToField } from '../goToField';
import type { PositionRef, ScrollRef } from '../types';
import type { FormActions, FormData, FormFieldState, FormScrollRef } from './types';

export const isFieldValid = (field?: FormFieldState): boolean =>
  field?.valid === true || (field?.value == null && field?.required === false);

/**
 * Holds a form's fields by name. A write draws the holder again, and of the fields only the written one. A form within
 * another one is given the page that they share.
 */
export function useForm(initial: FormData | (() => FormData) = {}, page?: FormScrollRef) {
  const [formData, setFormData] = useState(initial);
  const [pages, setPages] = useState<Record<string, boolean>>({});
  const [isRunning, setIsRunning] = useState(false);
  const contextFormData = useContextValue(formData);
  const ownPage: ScrollRef = useRef(null);
  const scrollRef = page ?? ownPage;

  const formActions = useMemo((): FormActions => {
    const anchors = new Map<string, PositionRef>();
    return {
      setIsRunning,
      setFormField: (name, patch) =>
        setFormData((held) => {
          const change = typeof patch === 'function' ? patch(held[name]) : patch;
          return { ...held, [name]: { ...held[name], ...change } };
        }),
      setPageValidity(page, names) {
        const isValid = names.every((name) => isFieldValid(contextFormData.getState()[name]));
        setPages((held) => (held[page] === isValid ? held : { ...held, [page]: isValid }));
        setIsRunning(false);
      },
      addPositionRef(name) {
        const anchor: PositionRef = createRef();
        anchors.set(name, anchor);
        return anchor;
      },
      showMissing(names) {
        const missingIn = (fields: FormData) => names.filter((name) => !isFieldValid(fields[name]));
        // A field may have become valid since the form was last drawn.
        setFormData((fields) => {
          const marked = missingIn(fields).map((name) => [name, { ...fields[name], valid: false }]);
          return marked.length ? { ...fields, ...Object.fromEntries(marked) } : fields;
        });

        const [first] = missingIn(contextFormData.getState());
        if (first !== undefined) goToField(anchors.get(first)?.current, scrollRef.current);
      },
    };
  }, [contextFormData, scrollRef]);

  const isFormValid = !isRunning && Object.values(formData).every(isFieldValid) && Object.values(pages).every(Boolean);
  return { formData, contextFormData, setFormData, isFormValid, formActions, scrollRef };
}
