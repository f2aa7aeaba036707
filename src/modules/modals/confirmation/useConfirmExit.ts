import { useNavigation, useRoute } from '@react-navigation/native';

import { useConfirmLeave } from '@/core/navigation/confirmLeave';
import { navigationRef } from '@/core/navigation/references';
import { returnTo } from '@/core/navigation/returnTo';
import { Language } from '@/texts/Language';

/**
 * Returns a function that leaves a form. If the form has unsaved input, the function first opens a confirmation. The
 * confirmation also opens when a link or a notification is about to close the form.
 */
export function useConfirmExit(hasUnsavedInput: () => boolean): () => void {
  const navigation = useNavigation();
  const formRoute = useRoute();

  /**
   * Returns false if the form has no unsaved input, so that no confirmation is needed. `continueNavigation` opens the
   * link or notification that was about to close the form.
   */
  function openConfirmation(continueNavigation?: () => void): boolean {
    if (!hasUnsavedInput()) return false;
    navigation.navigate('Modal__Confirmation', {
      heading: Language.get('txt127'),
      /** The patient has pressed "No, continue". */
      PrimaryAction() {
        const isFormOpen = returnTo(formRoute);
        // If the form has already closed, only close the confirmation.
        if (!isFormOpen) navigationRef.goBack();
      },
      /** The patient has pressed "Yes, exit". */
      SecondaryAction() {
        const isFormOpen = returnTo(formRoute);
        if (isFormOpen) navigation.goBack();
        continueNavigation?.();
      },
    });
    return true;
  }
  useConfirmLeave(openConfirmation);

  return () => {
    const isConfirmationOpen = openConfirmation();
    if (!isConfirmationOpen) navigation.goBack();
  };
}
