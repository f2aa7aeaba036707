import { createContext, useContext, useEffect, useEffectEvent, useLayoutEffect, useRef } from 'react';

/**
 * Writes the text that was typed into a field to the form immediately. Normally, a text field waits until the patient
 * pauses or leaves the field.
 *
 * A field can also contain a nested form. If `isSubmit` is true, the nested form can show its errors.
 */
type WriteText = (options: { isSubmit: boolean }) => void;

/** The functions of all fields that are currently in the form. */
export type PendingWrites = Set<WriteText>;

export const PendingWritesContext = createContext<PendingWrites | undefined>(undefined);

/**
 * A text field writes its text to the form with a delay. If the form needs the text earlier, for example because the
 * patient submits the form, it calls `writeTextNow`.
 */
export function useWriteBeforeSubmit(writeTextNow: WriteText) {
  const pendingWrites = useContext(PendingWritesContext);
  const writeCurrentText = useEffectEvent(writeTextNow);
  useEffect(() => {
    // React doesn't allow passing an effect event to another function. So add a function that calls the effect event.
    const callEffectEvent: WriteText = (options) => writeCurrentText(options);
    pendingWrites?.add(callEffectEvent);
    return () => {
      pendingWrites?.delete(callEffectEvent);
    };
  }, [pendingWrites]);
}

/**
 * When `targetData` changes, the form removes its fields and shows new fields with other data. The patient may have
 * typed text into a removed field that the field has not written to the form yet. This hook writes that text.
 */
export function useSaveTextOfRemovedFields(pendingWrites: PendingWrites, targetData: string) {
  const writesOfRemovedFieldsRef = useRef<PendingWrites>(new Set());

  // Step 1: `pendingWrites` contains a function of each field, which writes the field's text. Copy these functions in a
  // layout effect, because the removed fields delete them right afterwards, in the cleanup of `useEffect`.
  useLayoutEffect(() => {
    const copyPendingWrites = () => {
      writesOfRemovedFieldsRef.current = new Set(pendingWrites);
    };
    return copyPendingWrites;
  }, [pendingWrites, targetData]);

  // Step 2: Call the copied functions. Outer forms update their data in layout effects, which would replace the text,
  // so use `useEffect`, which runs later.
  useEffect(() => {
    for (const writeText of writesOfRemovedFieldsRef.current) writeText({ isSubmit: false });
    writesOfRemovedFieldsRef.current = new Set();
  }, [pendingWrites, targetData]);
}
