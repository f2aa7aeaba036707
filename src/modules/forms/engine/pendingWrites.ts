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
export function useOnFlush(write: (isSubmit: boolean) => void) {
  const pendingWrites = useContext(PendingWritesContext);
  const callWrite = useEffectEvent(write);
  useEffect(() => {
    const pendingWrite = (isSubmit: boolean) => callWrite(isSubmit);
    pendingWrites?.add(pendingWrite);
    return () => {
      pendingWrites?.delete(pendingWrite);
    };
  }, [pendingWrites]);
}

/**
 * When `targetData` changes, the form shows other data in new fields. This hook then writes the text that was still in
 * the previous fields, so that it isn't lost.
 */
export function useFlushOnTargetChange(pendingWrites: PendingWrites, targetData: string) {
  const previousWritesRef = useRef<PendingWrites>(new Set());
  // Copy the functions of the previous fields before these fields remove them from `pendingWrites`. The fields do that
  // in the cleanup of `useEffect`, and React runs the cleanup of `useLayoutEffect` first.
  useLayoutEffect(
    () => () => {
      previousWritesRef.current = new Set(pendingWrites);
    },
    [pendingWrites, targetData],
  );
  // The texts can't be written in a layout effect. Outer forms update their data in layout effects, and would then
  // replace the written text with older data.
  useEffect(() => {
    const isSubmit = false;
    for (const write of previousWritesRef.current) write(isSubmit);
    previousWritesRef.current = new Set();
  }, [pendingWrites, targetData]);
}
