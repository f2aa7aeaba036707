import { useMemo, useState } from 'react';

import { useRepeating } from './useRepeating';

/** What providers of lists have in common: whether there is a first list to show, and a refresh that repeats itself. */
export function useListCalls() {
  const [ready, setReady] = useState(false);
  const repeating = useRepeating();
  const calls = useMemo(
    () => ({
      /** Takes what the store holds for all there is, and goes on. */
      func__CreateData: (then?: (force: true) => void) => {
        setReady(true);
        then?.(true);
      },
      func__DestroyInterval: repeating.stop,
      func__StopAll: repeating.stop,
    }),
    [repeating],
  );
  return { ready, setReady, repeating, calls };
}
