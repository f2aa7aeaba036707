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
 * into the removed fields. React runs the effects in this order:
 *
 * 1. The layout effect of this hook copies the functions of the removed fields.
 * 2. The layout effect of an outer form replaces that form's data. A text that was written earlier would be lost.
 * 3. The removed fields delete their functions in `useEffect`, and the new fields add theirs.
 * 4. The `useEffect` of this hook writes the texts of the removed fields.
 */
export function useSaveTextOfRemovedFields(writeTextFunctions: WriteTextFunctions, targetData: string) {
  const functionsOfRemovedFieldsRef = useRef<WriteTextFunctions>(new Set());

  useLayoutEffect(() => {
    functionsOfRemovedFieldsRef.current = new Set(writeTextFunctions);
  }, [writeTextFunctions, targetData]);

  useEffect(() => {
    for (const writeText of functionsOfRemovedFieldsRef.current) writeText({ isSubmit: false });
    functionsOfRemovedFieldsRef.current = new Set();
  }, [writeTextFunctions, targetData]);
}
