import { useEffect, useRef } from 'react';

import { leaveAfterConfirm, useConfirmLeave } from './confirmLeave';

/** `useConfirmLeave` for a form that saves: until that is done, a link or notification waits, and nothing is asked. */
export function useConfirmLeaveOnceSaved(isSaving: boolean, ask: Parameters<typeof useConfirmLeave>[0]): void {
  const waiting = useRef<() => void>(undefined);
  useConfirmLeave((goOn) => {
    if (!isSaving) return ask(goOn);
    waiting.current = goOn;
    return true;
  });
  useEffect(() => {
    if (!isSaving) return;
    // Saving may have closed the form, too.
    return () => {
      const goOn = waiting.current;
      waiting.current = undefined;
      if (goOn) leaveAfterConfirm(goOn);
    };
  }, [isSaving]);
}
