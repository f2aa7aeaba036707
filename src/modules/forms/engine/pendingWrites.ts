import { createContext, useContext, useEffect, useEffectEvent, useLayoutEffect, useRef } from 'react';

/** Writes the text that was typed into a field to the form item, without the usual delay. */
type WriteText = (options: {
  /** Whether the patient is submitting the form. A form inside another form can then show its errors. */
  isSubmit: boolean;
}) => void;

export type PendingWrites = Set<WriteText>;

export const PendingWritesContext = createContext<PendingWrites | undefined>(undefined);

/**
 * A text field writes its text to the form with a delay. If the form needs the text earlier, for example because the
 * patient submits the form, it calls `writeText`.
 */
export function useWriteBeforeSubmit(writeText: WriteText) {
  const pendingWrites = useContext(PendingWritesContext);
  const writeLatestText = useEffectEvent(writeText);
  useEffect(() => {
    // React doesn't allow passing `writeLatestText` itself to another function, because it is an effect event.
    const pendingWrite: WriteText = (options) => writeLatestText(options);
    pendingWrites?.add(pendingWrite);
    return () => {
      pendingWrites?.delete(pendingWrite);
    };
  }, [pendingWrites]);
}

/**
 * When `targetData` changes, the form replaces all its fields. This hook then saves the text that the patient has typed
 * into the removed fields.
 */
export function useSaveTextOfRemovedFields(pendingWrites: PendingWrites, targetData: string) {
  const writesOfRemovedFieldsRef = useRef<PendingWrites>(new Set());

  // Copy the functions of the removed fields now. The fields delete them from `pendingWrites` before `useEffect` runs.
  useLayoutEffect(() => {
    writesOfRemovedFieldsRef.current = new Set(pendingWrites);
  }, [pendingWrites, targetData]);

  // Don't write the text in the layout effect: the layout effect of an outer form runs later and would overwrite it.
  useEffect(() => {
    for (const writeText of writesOfRemovedFieldsRef.current) writeText({ isSubmit: false });
    writesOfRemovedFieldsRef.current = new Set();
  }, [pendingWrites, targetData]);
}
