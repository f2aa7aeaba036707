import { useCallback, useRef, useState } from 'react';

/**
 * Prevents an action from running twice at the same time. After `const [submit, isSubmitting] = useAsyncAction(save)`,
 * `submit` calls `save`, but does nothing while `save` is still running.
 */
export function useAsyncAction<Args extends unknown[]>(
  action: (...args: Args) => Promise<unknown>,
): [press: (...args: Args) => Promise<void>, isBusy: boolean] {
  // A second press can come before the new state is rendered. The ref changes immediately.
  const isBusyRef = useRef(false);
  const [isBusy, setIsBusy] = useState(false);

  const press = useCallback(
    async (...args: Args) => {
      if (isBusyRef.current) return;
      isBusyRef.current = true;
      setIsBusy(true);
      try {
        await action(...args);
      } finally {
        isBusyRef.current = false;
        setIsBusy(false);
      }
    },
    [action],
  );
  return [press, isBusy];
}
