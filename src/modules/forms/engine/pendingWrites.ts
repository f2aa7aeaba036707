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
 * When `targetData` changes, the form replaces all its fields. This hook then saves the text that the patient has typed
 * into the removed fields.
 */
export function useSaveTextOfRemovedFields(pendingWrites: PendingWrites, targetData: string) {
  const writesOfRemovedFieldsRef = useRef<PendingWrites>(new Set());

  // Step 1: copy the functions that write the text. Before step 2, the removed fields delete them from `pendingWrites`.
  useLayoutEffect(() => {
    writesOfRemovedFieldsRef.current = new Set(pendingWrites);
  }, [pendingWrites, targetData]);

  // Step 2: write the text. In step 1, an outer form would still replace the text by its older data.
  useEffect(() => {
    for (const writeText of writesOfRemovedFieldsRef.current) writeText({ isSubmit: false });
    writesOfRemovedFieldsRef.current = new Set();
  }, [pendingWrites, targetData]);
}
