import { useEffect, useRef } from 'react';

import { confirmLeaveAndNavigate, useConfirmLeave } from './confirmLeave';

/**
 * `useConfirmLeave` for a form that saves its input. If the patient presses a link or a notification while the form is
 * saving, the app waits until the saving has ended. Then it opens the new screen, or calls `onLeave` if the saving has
 * failed.
 */
export function useConfirmLeaveOnceSaved(isSaving: boolean, onLeave: Parameters<typeof useConfirmLeave>[0]): void {
  const openPressedLinkRef = useRef<() => void>(undefined);
  useConfirmLeave((continueNavigation) => {
    if (!isSaving) return onLeave(continueNavigation);
    openPressedLinkRef.current = continueNavigation;
    const isPostponed = true;
    return isPostponed;
  });
  useEffect(() => {
    if (!isSaving) return;
    return function handleSavingEnd() {
      const openPressedLink = openPressedLinkRef.current;
      openPressedLinkRef.current = undefined;
      // Don't call `openPressedLink` directly: if the form is still open, `onLeave` has to run first.
      if (openPressedLink) confirmLeaveAndNavigate(openPressedLink);
    };
  }, [isSaving]);
}
