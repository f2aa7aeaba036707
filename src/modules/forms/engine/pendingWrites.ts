import { createContext, useContext, useEffect, useEffectEvent, useLayoutEffect, useRef } from 'react';

/**
 * Functions that write the current text of a field to the form immediately, one for each text field. These functions
 * are needed because a text field usually waits until the patient pauses or leaves the field. `isSubmit` is true if the
 * patient is submitting the form.
 */
export type PendingWrites = Set<(isSubmit: boolean) => void>;

export const PendingWritesContext = createContext<PendingWrites | undefined>(undefined);

/**
 * Calls `write` when the surrounding form needs the current text of a field, for example before the form is submitted.
 */
export function usePendingWrite(write: (isSubmit: boolean) => void) {
  const pendingWrites = useContext(PendingWritesContext);
  const callWrite = useEffectEvent(write);
  useEffect(() => {
    // React doesn't allow passing an effect event to another function, so wrap `callWrite`.
    const pendingWrite = (isSubmit: boolean) => callWrite(isSubmit);
    pendingWrites?.add(pendingWrite);
    return () => {
      pendingWrites?.delete(pendingWrite);
    };
  }, [pendingWrites]);
}

/**
 * When `targetData` changes, the form replaces its fields, so that they show other data. This hook then writes the text
 * that the patient has typed into the replaced fields, so that it isn't lost.
 */
export function useFlushOnTargetChange(pendingWrites: PendingWrites, targetData: string) {
  const writesOfReplacedFieldsRef = useRef<PendingWrites>(new Set());
  // The replaced fields remove their writes from `pendingWrites` in the cleanup of `useEffect`. React runs the cleanup
  // of `useLayoutEffect` earlier, so the writes can still be copied there.
  useLayoutEffect(() => {
    const copyPendingWrites = () => {
      writesOfReplacedFieldsRef.current = new Set(pendingWrites);
    };
    return copyPendingWrites;
  }, [pendingWrites, targetData]);
  // Call the copied writes in `useEffect`, which runs after all layout effects. Outer forms update their data in layout
  // effects, and would otherwise replace the written text with older data.
  useEffect(() => {
    const isSubmit = false;
    for (const write of writesOfReplacedFieldsRef.current) write(isSubmit);
    writesOfReplacedFieldsRef.current = new Set();
  }, [pendingWrites, targetData]);
}
