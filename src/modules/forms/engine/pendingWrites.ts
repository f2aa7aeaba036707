import { createContext, useContext, useEffect, useEffectEvent } from 'react';

/** The texts that stand in fields and have not reached the form yet: each entry writes one. */
export type PendingWrites = Set<() => void>;

export const PendingWritesContext = createContext<PendingWrites | undefined>(undefined);

/** Lets the form around a field ask for its text before the form is checked as a whole. */
export function usePendingWrite(write: () => void) {
  const writes = useContext(PendingWritesContext);
  const writeNow = useEffectEvent(write);
  useEffect(() => {
    const entry = () => writeNow();
    writes?.add(entry);
    return () => void writes?.delete(entry);
  }, [writes]);
}
