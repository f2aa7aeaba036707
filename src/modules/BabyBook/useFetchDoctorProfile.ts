import { useNavigation } from '@react-navigation/native';

import { useIsMounted } from '@/core/hooks/useIsMounted';
import { findDoctorWithRetry } from '@/modules/directory/service';

import { showUnexpectedError } from './showUnexpectedError';

/**
 * Returns a function that fetches a doctor's profile and shows an error if that fails. The function resolves to
 * `undefined` after an error, and also if the parent has left the screen in the meantime.
 */
export function useFetchDoctorProfile() {
  const navigation = useNavigation();
  const isMounted = useIsMounted();
  return async (usertag?: string) => {
    const doctorOrFailure = await findDoctorWithRetry(usertag).catch(() => 'failed' as const);
    const isScreenOpen = isMounted() && navigation.isFocused();
    if (!isScreenOpen) return undefined;
    if (doctorOrFailure === 'failed') {
      showUnexpectedError();
      return undefined;
    }
    return doctorOrFailure;
  };
}
