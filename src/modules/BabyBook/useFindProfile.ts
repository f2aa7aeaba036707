import { useNavigation } from '@react-navigation/native';

import { useIsMounted } from '@/core/hooks/useIsMounted';
import { findDoctorWithRetry } from '@/modules/directory/service';

import { tellFailure } from './messages';

/** Looks a doctor up after a press. Gives nothing once the patient has gone on, and tells of a failure until then. */
export function useFindProfile() {
  const navigation = useNavigation();
  const isMounted = useIsMounted();
  return async (usertag?: string) => {
    const found = await findDoctorWithRetry(usertag).catch(() => 'failed' as const);
    if (!isMounted() || !navigation.isFocused()) return undefined;
    if (found !== 'failed') return found;
    tellFailure();
    return undefined;
  };
}
