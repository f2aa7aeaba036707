import { useCallback, useRef } from 'react';

import { useStillOpen } from './useStillOpen';

/**
 * Lets only the newest question of an open screen be answered:
 * `const isNewest = ask(); const reply = await search(text); if (!isNewest()) return;`
 */
export function useNewest(): () => () => boolean {
  const stillOpen = useStillOpen();
  const newest = useRef(0);
  return useCallback(() => {
    newest.current += 1;
    const mine = newest.current;
    return () => stillOpen() && newest.current === mine;
  }, [stillOpen]);
}
