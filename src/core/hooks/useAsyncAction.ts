import { useCallback, useRef, useState } from 'react';

/**
 * A press that does nothing while its last one is at work, and whether it is:
 * `const [submit, submitting] = useAsyncAction(async () => { … });`
 */
export function useAsyncAction<Args extends unknown[]>(
  action: (...args: Args) => Promise<unknown>,
): [press: (...args: Args) => Promise<void>, busy: boolean] {
  // The state lags behind a quick second press, this field doesn't.
  const working = useRef(false);
  const [busy, setBusy] = useState(false);

  const press = useCallback(
    async (...args: Args) => {
      if (working.current) return;
      working.current = true;
      setBusy(true);
      try {
        await action(...args);
      } finally {
        working.current = false;
        setBusy(false);
      }
    },
    [action],
  );
  return [press, busy];
}
