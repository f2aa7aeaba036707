import { useEffect, useRef } from 'react';

import { confirmLeaveAndNavigate, useConfirmLeave } from './confirmLeave';

/**
 * `useConfirmLeave` for a form that saves its input. If the patient presses a link or a notification while the form is
 * saving, the app waits until the saving has ended. Then it opens the new screen, or calls `onLeave` if the saving has
 * failed.
 */
export function useConfirmLeaveOnceSaved(isSaving: boolean, onLeave: Parameters<typeof useConfirmLeave>[0]): void {
  const postponedNavigationRef = useRef<() => void>(undefined);
  useConfirmLeave((continueNavigation) => {
    if (!isSaving) return onLeave(continueNavigation);
    postponedNavigationRef.current = continueNavigation;
    const shouldKeepScreenOpen = true;
    return shouldKeepScreenOpen;
  });
  useEffect(() => {
    if (!isSaving) return;
    // React calls this function when `isSaving` becomes false, and when the form closes.
    return function handleSavingEnd() {
      const continueNavigation = postponedNavigationRef.current;
      postponedNavigationRef.current = undefined;
      // Opens the new screen if the form has closed after saving. A form that is still open calls `onLeave` first.
      if (continueNavigation) confirmLeaveAndNavigate(continueNavigation);
    };
  }, [isSaving]);
}
