import { useEffect, useRef } from 'react';

import { navigateUnlessPostponed, useConfirmLeave } from './confirmLeave';

/**
 * `useConfirmLeave` for a form that saves its input. If the patient presses a link or a notification while the form is
 * saving, the app doesn't call `onLeave`. Instead, it opens the new screen when the form has finished saving.
 */
export function useConfirmLeaveOnceSaved(isSaving: boolean, onLeave: Parameters<typeof useConfirmLeave>[0]): void {
  const postponedNavigationRef = useRef<() => void>(undefined);
  useConfirmLeave((continueNavigation) => {
    if (!isSaving) return onLeave(continueNavigation);
    postponedNavigationRef.current = continueNavigation;
    const isPostponed = true;
    return isPostponed;
  });
  useEffect(() => {
    if (!isSaving) return;
    // React calls this cleanup function when `isSaving` turns false, or when the form closes because it has been saved.
    return function handleSavingEnd() {
      const postponedNavigation = postponedNavigationRef.current;
      postponedNavigationRef.current = undefined;
      // Open the new screen. If the form is still open, for example because it couldn't be saved, `onLeave` is called
      // first.
      if (postponedNavigation) navigateUnlessPostponed(postponedNavigation);
    };
  }, [isSaving]);
}
