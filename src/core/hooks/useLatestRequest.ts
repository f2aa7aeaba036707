import { useCallback, useRef } from 'react';

import { useIsMounted } from './useIsMounted';

/**
 * Lets only the newest question of an open screen be answered:
 * `const isNewest = ask(); const reply = await search(text); if (!isNewest()) return;`
 */
export function useLatestRequest(): () => () => boolean {
  const isMounted = useIsMounted();
  const newest = useRef(0);
  return useCallback(() => {
    newest.current += 1;
    const mine = newest.current;
    return () => isMounted() && newest.current === mine;
  }, [isMounted]);
}
