import { createContext, useContext, useEffect, useEffectEvent, useLayoutEffect, useRef } from 'react';

/**
 * Contains one function for each text field, which writes the current text to the form immediately. Normally, a text
 * field waits until the patient pauses or leaves the field. `isSubmit` is true if the patient is submitting the form.
 */
export type PendingWrites = Set<(isSubmit: boolean) => void>;

export const PendingWritesContext = createContext<PendingWrites | undefined>(undefined);

/**
 * Calls `writeText` when the surrounding form needs the current text of a field, for example before the form is
 * submitted.
 */
export function usePendingWrite(writeText: (isSubmit: boolean) => void) {
  const pendingWrites = useContext(PendingWritesContext);
  const writeCurrentText = useEffectEvent(writeText);
  useEffect(() => {
    // React doesn't allow passing an effect event to another function. So add a function that calls the effect event.
    const callEffectEvent = (isSubmit: boolean) => writeCurrentText(isSubmit);
    pendingWrites?.add(callEffectEvent);
    return () => {
      pendingWrites?.delete(callEffectEvent);
    };
  }, [pendingWrites]);
}

/**
 * When `targetData` changes, the form removes its fields and shows new fields with other data. This hook saves the text
 * that the patient has typed into the removed fields.
 */
export function useFlushOnTargetChange(pendingWrites: PendingWrites, targetData: string) {
  const removedFieldWritesRef = useRef<PendingWrites>(new Set());

  // First, copy the functions of the removed fields. The fields delete these functions from `pendingWrites` in the
  // cleanup of `useEffect`, which runs after the cleanup of `useLayoutEffect`.
  useLayoutEffect(() => {
    const copyPendingWrites = () => {
      removedFieldWritesRef.current = new Set(pendingWrites);
    };
    return copyPendingWrites;
  }, [pendingWrites, targetData]);

  // Then write the text of the removed fields to the form. Outer forms update their data in layout effects, which would
  // replace the text, so use `useEffect`, which runs later.
  useEffect(() => {
    const isSubmit = false;
    for (const writeText of removedFieldWritesRef.current) writeText(isSubmit);
    removedFieldWritesRef.current = new Set();
  }, [pendingWrites, targetData]);
}
