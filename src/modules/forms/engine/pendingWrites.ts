import { createContext, useContext, useEffect, useEffectEvent } from 'react';

/** The texts that stand in fields and have not reached the form yet: each entry writes one. */
export type PendingWrites = Set<(isPress: boolean) => void>;

export const PendingWritesContext = createContext<PendingWrites | undefined>(undefined);

/** Lets the form around a field ask for its text. After a press the form is then checked as a whole. */
export function usePendingWrite(write: (isPress: boolean) => void) {
  const writes = useContext(PendingWritesContext);
  const writeNow = useEffectEvent(write);
  useEffect(() => {
    const entry = (isPress: boolean) => writeNow(isPress);
    writes?.add(entry);
    return () => void writes?.delete(entry);
  }, [writes]);
}
