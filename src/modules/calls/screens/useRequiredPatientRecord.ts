import { CommonActions, useNavigation, useRoute } from '@react-navigation/native';
import { useEffect } from 'react';

import { logCrash } from '@/core/logging/logging';
import { GetAccessToken } from '@/core/requests/account';
import { useValidRecord } from '@/modules/accounts/validRecord';

type Options = {
  /** If false, the call can't be joined, and the hook behaves as if the account doesn't have the patient record. */
  hasSession?: boolean;
  /** A test call has no patient record, so its screen stays open. */
  isTestCall?: boolean;
};

/**
 * Returns the patient's record at the doctor who calls. The token identifies this record. If the account doesn't have it,
 * closes the screen and all screens above it.
 */
export function useRequiredPatientRecord(token: string, { hasSession = true, isTestCall = false }: Options) {
  const validRecord = useValidRecord(token);
  const patientRecord = hasSession ? validRecord : undefined;
  const navigation = useNavigation();
  const { key: screenKey } = useRoute();
  const isMissing = !patientRecord && !isTestCall;
  useEffect(() => {
    // A sign-out removes the records too, but then the app closes this screen anyway.
    const isSignedIn = !!GetAccessToken();
    if (!isMissing || !isSignedIn) return;
    logCrash('CONFERENCE', 'NO TOKEN__useCallRecord')();
    navigation.dispatch((state) => {
      const screenIndex = state.routes.findIndex(({ key }) => key === screenKey);
      // Keep at least the first screen.
      const remainingRoutes = state.routes.slice(0, Math.max(1, screenIndex));
      return CommonActions.reset({ ...state, index: remainingRoutes.length - 1, routes: remainingRoutes });
    });
  }, [isMissing, navigation, screenKey]);
  return patientRecord;
}
