import { useNavigation } from '@react-navigation/native';

import { useStillOpen } from '@/core/hooks/useStillOpen';
import { findPressedDoctor } from '@/modules/directory/service';

import { tellFailure } from './messages';

/** Looks a doctor up after a press. Gives nothing once the patient has gone on, and tells of a failure until then. */
export function useFindProfile() {
  const navigation = useNavigation();
  const stillOpen = useStillOpen();
  return async (usertag?: string) => {
    const found = await findPressedDoctor(usertag).catch(() => 'failed' as const);
    if (!stillOpen() || !navigation.isFocused()) return undefined;
    if (found !== 'failed') return found;
    tellFailure();
    return undefined;
  };
}
