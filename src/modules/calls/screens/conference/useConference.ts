import { CommonActions, useNavigation, useRoute } from '@react-navigation/native';
import { useEffect, useState, useSyncExternalStore } from 'react';

import { useOnForeground } from '@/core/hooks/appState';
import { useBackKey } from '@/core/hooks/useBackKey';
import { useOnBecomingTrue } from '@/core/hooks/useOnBecomingTrue';
import { CALL_CONSTANTS } from '@/core/navigation/callRecord';
import { openTab } from '@/core/navigation/openTab';
import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';
import type { TokenObject } from '@/core/tokenObject';
import { shouldCallRedirectBackToAppointment } from '@/modules/appointments/groups/insurerDirect';
import { useSocket } from '@/modules/realtime/SocketContext';

import { ScreenNames } from '../../routeNames';
import { useRTCActions } from '../../videoCall/contexts';
import { hasFailed, Signalling } from './Signalling';

export type ConsultationProps = {
  patientRecord: TokenObject;
  channelid: string;
  /** Whether the screen showed another session before. */
  hasPreviousSession: boolean;
};

const todaysAppointmentRoute = 'Flow__Appointments/ConsultationEventTypeNow';

/** Returns the progress of a call, and the functions that its screen offers. */
export function useConference({ patientRecord, channelid, hasPreviousSession }: ConsultationProps) {
  const navigation = useNavigation();
  const { key: screenKey } = useRoute();
  const { socket } = useSocket();
  const videoCall = useRTCActions();
  const { token } = patientRecord;

  /** After a call with a doctor who works for an insurer, the patient returns to the screen of today's appointment. */
  const shouldOpenAppointment = () => {
    const { data, doctors } = store.getState().DoctorPatientsList;
    const doctorId = data[token]?.doctor ?? '';
    return shouldCallRedirectBackToAppointment(doctors[doctorId]?.usertag);
  };

  /**
   * Closes this screen and the screens above it, such as the chat. If the next call is already ringing, its screen
   * stays open.
   */
  const goBack = () => {
    const navigationState = navigation.getState();
    if (!navigationState) return;
    const { routes } = navigationState;
    const screenIndex = routes.findIndex((route) => route.key === screenKey);
    const previousRoutes = routes.slice(0, screenIndex);
    const showRoutes = (newRoutes: object[]) => {
      const newState = { ...navigationState, routes: newRoutes, index: newRoutes.length - 1 };
      navigation.dispatch(CommonActions.reset(newState as typeof navigationState));
    };
    const incomingCallRoute = routes.find(({ name }) => name === ScreenNames.IncomingCall);
    if (incomingCallRoute) {
      showRoutes([...previousRoutes, incomingCallRoute]);
    } else if (shouldOpenAppointment() && previousRoutes.at(-1)?.name !== todaysAppointmentRoute) {
      showRoutes([...previousRoutes, { name: todaysAppointmentRoute, params: { token } }]);
    } else if (previousRoutes.length) {
      showRoutes(previousRoutes);
    } else {
      openTab();
    }
  };

  const [signalling] = useState(() => new Signalling({ socket, videoCall, patientRecord, channelid, goBack }));
  const progress = useSyncExternalStore(signalling.subscribe, signalling.getState);
  useEffect(() => () => signalling.close(), [signalling]);
  // Phones stop the camera while the app is in the background.
  useOnForeground(() => videoCall.restartCamera());

  // If the doctor rings again and the patient answers while this screen shows an error, connect again.
  const isAnswered = useAppSelector(({ Call }) =>
    Call.calls.some((call) => call.channelid === channelid && call._STATUS === CALL_CONSTANTS.ACCEPTED),
  );
  useOnBecomingTrue(isAnswered && hasFailed(progress), signalling.retry);

  const { verificationState, isEnding, messageFetchSuccess, callStart } = progress;
  const endCall = () => {
    const isActive = verificationState === 'VERIFIED_ACTIVE' && !isEnding;
    if (isActive) navigation.navigate('Modal__Confirmation', { __modifierKey: 'calls/LeaveCall' });
    else signalling.endCall();
  };
  useBackKey(endCall);

  const goToChatScreen = () => {
    const chatParams = { token, channel: channelid, isReadOnly: false, testMode: false, messageFetchSuccess };
    navigation.navigate(ScreenNames.ConferenceChat, chatParams);
  };
  const startCall = () => {
    if (hasPreviousSession) signalling.verifySoon();
    else void signalling.verify();
  };

  return {
    progress,
    roomActions: { endCall, goToChatScreen, token, channelid, callStart },
    startCall,
    retry: signalling.retry,
    exit: () => signalling.endCall(),
  };
}
