import { createContext, useContext, useEffect, useEffectEvent, useLayoutEffect, useRef } from 'react';

/** Immediately copies the text in a text field to its form item. */
type WriteText = (options: {
  /** Whether the patient is submitting the form. A form inside another form can then show its errors. */
  isSubmit: boolean;
}) => void;

/** Contains one function for each text field of a form. */
export type WriteTextFunctions = Set<WriteText>;

export const WriteTextContext = createContext<WriteTextFunctions | undefined>(undefined);

/**
 * A text field writes its text to the form with a delay. If the form needs the text earlier, for example because the
 * patient submits the form, it calls `writeText`.
 */
export function useWriteBeforeSubmit(writeText: WriteText) {
  const writeTextFunctions = useContext(WriteTextContext);
  const writeTextEvent = useEffectEvent(writeText);
  useEffect(() => {
    // React doesn't allow passing an effect event itself to another function.
    const registeredFunction: WriteText = (options) => writeTextEvent(options);
    writeTextFunctions?.add(registeredFunction);
    return () => {
      writeTextFunctions?.delete(registeredFunction);
    };
  }, [writeTextFunctions]);
}

/**
 * When `targetData` changes, the form replaces all its fields. This hook then saves the text that the patient has typed
 * into the removed fields.
 */
export function useSaveTextOfRemovedFields(writeTextFunctions: WriteTextFunctions, targetData: string) {
  const functionsOfRemovedFieldsRef = useRef<WriteTextFunctions>(new Set());

  // Step 1: copy the functions of the removed fields. Fields add and delete their functions in `useEffect`, so a layout
  // effect still finds the old ones.
  useLayoutEffect(() => {
    functionsOfRemovedFieldsRef.current = new Set(writeTextFunctions);
  }, [writeTextFunctions, targetData]);

  // Step 2: write the texts in `useEffect`. In its layout effect, an outer form replaces its data, so earlier changes
  // would be lost.
  useEffect(() => {
    for (const writeText of functionsOfRemovedFieldsRef.current) writeText({ isSubmit: false });
    functionsOfRemovedFieldsRef.current = new Set();
  }, [writeTextFunctions, targetData]);
}
