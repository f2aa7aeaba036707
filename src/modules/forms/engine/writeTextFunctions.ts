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
  const writeLatestText = useEffectEvent(writeText);
  useEffect(() => {
    // React doesn't allow passing `writeLatestText` itself to another function, because it is an effect event.
    const writeTextOfField: WriteText = (options) => writeLatestText(options);
    writeTextFunctions?.add(writeTextOfField);
    return () => {
      writeTextFunctions?.delete(writeTextOfField);
    };
  }, [writeTextFunctions]);
}

/**
 * When `targetData` changes, the form replaces all its fields. This hook then saves the text that the patient has typed
 * into the removed fields.
 */
export function useSaveTextOfRemovedFields(writeTextFunctions: WriteTextFunctions, targetData: string) {
  const functionsOfRemovedFieldsRef = useRef<WriteTextFunctions>(new Set());

  // Step 1: copy the functions in a layout effect. After the layout effects, the removed fields delete their functions.
  useLayoutEffect(() => {
    functionsOfRemovedFieldsRef.current = new Set(writeTextFunctions);
  }, [writeTextFunctions, targetData]);

  // Step 2: write the texts after all layout effects, because the layout effect of an outer form would overwrite them.
  useEffect(() => {
    for (const writeText of functionsOfRemovedFieldsRef.current) writeText({ isSubmit: false });
    functionsOfRemovedFieldsRef.current = new Set();
  }, [writeTextFunctions, targetData]);
}
