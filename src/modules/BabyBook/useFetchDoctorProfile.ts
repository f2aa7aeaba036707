import { useNavigation } from '@react-navigation/native';

import { useIsMounted } from '@/core/hooks/useIsMounted';
import { findDoctorWithRetry } from '@/modules/directory/service';

import { showUnexpectedError } from './showUnexpectedError';

/**
 * Returns a function that fetches a doctor's profile. If fetching fails, the function shows an error and resolves to
 * `undefined`. If the user leaves the screen before the response, the function resolves to `undefined` without an
 * error.
 */
export function useFetchDoctorProfile() {
  const navigation = useNavigation();
  const isMounted = useIsMounted();
  return async (doctorUsertag?: string) => {
    const doctorOrFailure = await findDoctorWithRetry(doctorUsertag).catch(() => 'failed' as const);
    const isScreenOpen = isMounted() && navigation.isFocused();
    if (!isScreenOpen) return undefined;
    if (doctorOrFailure === 'failed') {
      showUnexpectedError();
      return undefined;
    }
    return doctorOrFailure;
  };
}
