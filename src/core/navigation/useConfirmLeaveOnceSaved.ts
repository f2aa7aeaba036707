import { useEffect, useRef } from 'react';

import { confirmLeaveAndNavigate, useConfirmLeave } from './confirmLeave';

/**
 * `useConfirmLeave` for a form that saves its input. If the patient presses a link or a notification while the form is
 * saving, the app doesn't call `onLeave`. Instead, it opens the new screen when the form has finished saving.
 */
export function useConfirmLeaveOnceSaved(isSaving: boolean, onLeave: Parameters<typeof useConfirmLeave>[0]): void {
  /** Opens the screen of the link or notification that the patient has pressed while the form was saving. */
  const openPressedLinkRef = useRef<() => void>(undefined);
  useConfirmLeave((continueNavigation) => {
    if (!isSaving) return onLeave(continueNavigation);
    openPressedLinkRef.current = continueNavigation;
    const isPostponed = true;
    return isPostponed;
  });
  useEffect(() => {
    if (!isSaving) return;
    // React calls this cleanup function when `isSaving` turns false, or when the form closes because it has been saved.
    return function handleSavingEnd() {
      const openPressedLink = openPressedLinkRef.current;
      openPressedLinkRef.current = undefined;
      // If saving has failed, the form is still open, so the app calls `onLeave` before it leaves the form.
      if (openPressedLink) confirmLeaveAndNavigate(openPressedLink);
    };
  }, [isSaving]);
}
