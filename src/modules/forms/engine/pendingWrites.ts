import { createContext, useContext, useEffect, useEffectEvent, useLayoutEffect, useRef } from 'react';

/**
 * Immediately writes a field's typed text to the form item. `isSubmit` tells a nested form whether it can show its
 * errors.
 */
type WriteText = (options: { isSubmit: boolean }) => void;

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
 * When `targetData` changes, the form replaces all its fields. This hook then saves the typed text that the removed
 * fields have not written yet.
 */
export function useSaveTextOfRemovedFields(pendingWrites: PendingWrites, targetData: string) {
  const writesOfRemovedFieldsRef = useRef<PendingWrites>(new Set());

  // `useEffect` would be too late, because the removed fields have then deleted their functions.
  useLayoutEffect(() => {
    writesOfRemovedFieldsRef.current = new Set(pendingWrites);
  }, [pendingWrites, targetData]);

  // `useLayoutEffect` would be too early: outer forms would replace the written text by older data.
  useEffect(() => {
    for (const writeText of writesOfRemovedFieldsRef.current) writeText({ isSubmit: false });
    writesOfRemovedFieldsRef.current = new Set();
  }, [pendingWrites, targetData]);
}
