import { createContext, useContext, useEffect, useEffectEvent, useLayoutEffect, useRef } from 'react';

/**
 * A text field doesn't write each letter to the form, but waits until the patient pauses or leaves the field. Each of
 * these functions writes the current text of one field immediately. `isSubmit` is true if the form is being submitted.
 */
export type PendingWrites = Set<(isSubmit: boolean) => void>;

export const PendingWritesContext = createContext<PendingWrites | undefined>(undefined);

/** Calls `write` when the form around the component needs the current text, for example before it is submitted. */
export function useFlushOnSubmit(write: (isSubmit: boolean) => void) {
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
  // Copy the functions before the previous fields remove them in the cleanup of their effects.
  useLayoutEffect(
    () => () => {
      previousWritesRef.current = new Set(pendingWrites);
    },
    [pendingWrites, targetData],
  );
  // Outer forms update their data in layout effects. If this ran earlier, their older data would overwrite the text.
  useEffect(() => {
    const isSubmit = false;
    for (const write of previousWritesRef.current) write(isSubmit);
    previousWritesRef.current = new Set();
  }, [pendingWrites, targetData]);
}
