import { createContext, useContext, useEffect, useEffectEvent, useLayoutEffect, useRef } from 'react';

/** The texts that stand in fields and have not reached the form yet: each entry writes one. */
export type PendingWrites = Set<(isPress: boolean) => void>;

export const PendingWritesContext = createContext<PendingWrites | undefined>(undefined);

/** Lets the form around a field ask for its text. After a press the form is then checked as a whole. */
export function useFlushOnSubmit(write: (isPress: boolean) => void) {
  const writes = useContext(PendingWritesContext);
  const writeNow = useEffectEvent(write);
  useEffect(() => {
    const entry = (isPress: boolean) => writeNow(isPress);
    writes?.add(entry);
    return () => void writes?.delete(entry);
  }, [writes]);
}

/**
 * Writes what still stood in a record's fields when those of another took their place. That is done once the forms
 * around have followed: before, they would take their older data for newer and lose the text.
 */
export function useLeftWrites(writes: PendingWrites, targetData: string) {
  const left = useRef<PendingWrites>(new Set());
  // Each record has fields of its own.
  useLayoutEffect(
    () => () => {
      left.current = new Set(writes);
    },
    [writes, targetData],
  );
  useEffect(() => {
    for (const write of left.current) write(false);
    left.current = new Set();
  }, [writes, targetData]);
}
