import { CommonActions, type NavigationState, useNavigation, useRoute } from '@react-navigation/native';
import { useEffect } from 'react';

import { logCrash } from '@/core/logging/logging';
import { GetAccessToken } from '@/core/requests/account';
import { usePatientRecord } from '@/modules/accounts/patientRecord';

type Options = {
  /** Without a `channelid`, the patient can't join the call, so the screen closes. */
  hasChannelId?: boolean;
  /** A test call needs no patient record. */
  isTestCall?: boolean;
};

/** Returns the action that closes a screen and all screens in front of it, but never the navigator's first screen. */
function createCloseScreenAction(screenKey: string, state: NavigationState) {
  const screenIndex = state.routes.findIndex(({ key }) => key === screenKey);
  const remainingCount = Math.max(1, screenIndex);
  const remainingRoutes = state.routes.slice(0, remainingCount);
  return CommonActions.reset({ ...state, index: remainingRoutes.length - 1, routes: remainingRoutes });
}

/** If the patient record or the `channelid` is missing, closes the screen of the call. */
export function useRequiredPatientRecord(token: string, { hasChannelId = true, isTestCall = false }: Options) {
  const patientRecord = usePatientRecord(token);
  const navigation = useNavigation();
  const { key: screenKey } = useRoute();
  const canJoinCall = Boolean(patientRecord) && hasChannelId;
  const mustCloseScreen = !canJoinCall && !isTestCall;
  useEffect(() => {
    // After a sign-out, a missing record isn't an error, and the app already closes this screen.
    const isSignedOut = !GetAccessToken();
    if (!mustCloseScreen || isSignedOut) return;
    logCrash('CONFERENCE', 'NO TOKEN__useCallRecord')();
    navigation.dispatch((state) => createCloseScreenAction(screenKey, state));
  }, [mustCloseScreen, navigation, screenKey]);
  return mustCloseScreen ? undefined : patientRecord;
}
