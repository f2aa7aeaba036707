import { useMemo, useState } from 'react';

import { useRepeating } from './useRepeating';

/** What providers of lists have in common: whether there is a first list to show, and a refresh that repeats itself. */
export function useListCalls() {
  const [ready, setReady] = useState(false);
  /** From a refresh on until the screen that asked for it is hidden. */
  const [isWanted, setWanted] = useState(false);
  const repeating = useRepeating();
  const calls = useMemo(() => {
    const stop = () => {
      repeating.stop();
      setWanted(false);
    };
    return {
      /** Takes what the store holds for all there is, and goes on. */
      func__CreateData: (then?: (force: true) => void) => {
        setReady(true);
        then?.(true);
      },
      func__DestroyInterval: stop,
      func__StopAll: stop,
    };
  }, [repeating]);
  return { ready, setReady, isWanted, setWanted, repeating, calls };
}
