import { useNavigation, useRoute } from '@react-navigation/native';

import { useConfirmLeave } from '@/core/navigation/confirmLeave';
import { navigationRef } from '@/core/navigation/references';
import { returnTo } from '@/core/navigation/returnTo';
import { Language } from '@/texts/Language';

/** Gives the way back from a form's screen. It asks where something would be lost, as a link then does too. */
export function useConfirmExit(isBegun: () => boolean): () => void {
  const navigation = useNavigation();
  const route = useRoute();

  function ask(goOn?: () => void) {
    if (!isBegun()) return false;
    navigation.navigate('Modal__Confirmation', {
      heading: Language.get('txt127'),
      // What was being sent may have closed the form meanwhile.
      PrimaryAction: () => returnTo(route) || navigationRef.goBack(),
      SecondaryAction() {
        if (returnTo(route)) navigation.goBack();
        goOn?.();
      },
    });
    return true;
  }
  useConfirmLeave(ask);
  return () => void (ask() || navigation.goBack());
}
