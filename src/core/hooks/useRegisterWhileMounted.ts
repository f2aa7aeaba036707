import { useEffect } from 'react';

/** Keeps in the set what each mounted component holds, the newest last. */
export function useRegisterWhileMounted<Held>(mounted: Set<Held>, held: Held): void {
  useEffect(() => {
    mounted.add(held);
    return () => void mounted.delete(held);
  }, [mounted, held]);
}
