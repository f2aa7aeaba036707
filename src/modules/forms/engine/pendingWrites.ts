import { createContext, useContext, useEffect, useEffectEvent, useLayoutEffect, useRef } from 'react';

/**
 * Immediately writes the text of one field to the form. For a nested form, writes the text of all its fields.
 * `isSubmit` tells a nested form whether it can show its errors.
 */
type WriteText = (options: { isSubmit: boolean }) => void;

/** Contains the `WriteText` function of each text field and each nested form. */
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
 * When `targetData` changes, the form replaces all its fields. This hook then writes the text that the patient has
 * typed into the removed fields, if they have not written it yet.
 */
export function useSaveTextOfRemovedFields(pendingWrites: PendingWrites, targetData: string) {
  const writesOfRemovedFieldsRef = useRef<PendingWrites>(new Set());

  // This layout effect runs just before the removed fields delete their functions from `pendingWrites`.
  useLayoutEffect(() => {
    writesOfRemovedFieldsRef.current = new Set(pendingWrites);
  }, [pendingWrites, targetData]);

  // This effect runs after the layout effects of outer forms, which would replace the written text by older data.
  useEffect(() => {
    for (const writeText of writesOfRemovedFieldsRef.current) writeText({ isSubmit: false });
    writesOfRemovedFieldsRef.current = new Set();
  }, [pendingWrites, targetData]);
}
