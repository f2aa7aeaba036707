import { useEffect, useRef } from 'react';

import { leaveFor, useAskedToLeave } from './askedToLeave';

/** `useAskedToLeave` for a form that saves: until that is done, a link or notification waits, and nothing is asked. */
export function useAskedOnceSaved(isSaving: boolean, ask: Parameters<typeof useAskedToLeave>[0]): void {
  const waiting = useRef<() => void>(undefined);
  useAskedToLeave((goOn) => {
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
      if (goOn) leaveFor(goOn);
    };
  }, [isSaving]);
}
