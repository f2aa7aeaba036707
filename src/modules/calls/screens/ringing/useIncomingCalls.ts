import { type RouteProp, useNavigation, useRoute } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { shallowEqual } from 'react-redux';

import { appVersions } from '@/core/config';
import { useIsAppActive } from '@/core/hooks/appState';
import { useBackKey } from '@/core/hooks/useBackKey';
import type { CallRecord } from '@/core/navigation/callRecord';
import { navigateOrReplace } from '@/core/navigation/navigateOrReplace';
import { openTab } from '@/core/navigation/openTab';
import { cleanQueue } from '@/core/navigation/queue';
import { useScreenActions } from '@/core/navigation/useScreenActions';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useSocket } from '@/modules/realtime/SocketContext';
import { startRingtone, startVibration, stopRingtone, stopVibration } from '@/platform/call/sound';
import { systemName } from '@/platform/device/device';

import { DirectionSources } from '../../constants';
import { acceptCall, getRingingCalls, rejectCall } from '../../ringing';
import { ScreenNames } from '../../routeNames';

const ringTimeoutMs = 45_000;
/** How long the phone pauses and then vibrates, in milliseconds. */
const vibrationPattern: [number, number] = systemName === 'ios' ? [1000, 1000] : [1000, 2000];

export const useRingingCalls = () => useAppSelector((state) => getRingingCalls(state.Call.calls), shallowEqual);

function startRingtoneAndVibration() {
  startVibration(vibrationPattern);
  startRingtone();
}

function stopRingtoneAndVibration() {
  stopRingtone();
  stopVibration();
}

type RingtoneOptions = {
  isRinging: boolean;
  onTimeout: () => void;
  /** When the newest call started to ring. A change restarts the ringtone and the timeout. */
  ringStartTime?: number;
};

/**
 * Plays the ringtone and vibrates while `isRinging` is true. Calls `onTimeout` after 45 seconds of ringing in the
 * foreground without a break.
 */
export function useRingtone({ isRinging, onTimeout, ringStartTime = 0 }: RingtoneOptions): void {
  const handleTimeout = useEffectEvent(onTimeout);
  const isAppActive = useIsAppActive();
  // Lower than any start time, so the first ring counts as new.
  const previousStartTimeRef = useRef(-1);
  useEffect(() => {
    if (!isRinging) return;
    const isNewRing = ringStartTime > previousStartTimeRef.current;
    // If the patient leaves the app while a call is ringing, the call stays silent until the patient returns.
    const hasLeftAppWhileRinging = !isAppActive && !isNewRing;
    if (!hasLeftAppWhileRinging) startRingtoneAndVibration();
    previousStartTimeRef.current = ringStartTime;
    const timer = setTimeout(() => {
      // In the background, the patient can't answer, so only the sound stops.
      if (isAppActive) handleTimeout();
      else stopRingtoneAndVibration();
    }, ringTimeoutMs);
    return () => {
      clearTimeout(timer);
      stopRingtoneAndVibration();
    };
  }, [isRinging, ringStartTime, isAppActive]);
}

type IncomingCallRoute = RouteProp<Pick<RouteParams, typeof ScreenNames.IncomingCall>>;

/** Returns the calls and button handlers for the incoming-call screen, and closes it when no call rings any more. */
export function useIncomingCalls() {
  const navigation = useNavigation();
  const { key: screenKey, params } = useRoute<IncomingCallRoute>();
  const incomingCallScreen = useScreenActions();
  const { socket } = useSocket();
  const ringingCalls = useRingingCalls();
  // If the screen opens with several calls, there is no sound and no timeout until only one call is left.
  const [hasSound, setHasSound] = useState(false);
  if (ringingCalls.length === 1 && !hasSound) setHasSound(true);
  const [answeredCall, setAnsweredCall] = useState<CallRecord>();

  // If the app has opened this screen from the navigation queue, the screen has to remove its route from there.
  const queueKey = params?._SOURCE;
  useEffect(() => {
    if (queueKey) cleanQueue(queueKey);
  }, [queueKey]);

  const hasNoCall = !ringingCalls.length && !answeredCall;
  useEffect(() => {
    if (!hasNoCall) return;
    const isFirstScreen = navigation.getState()?.routes[0]?.key === screenKey;
    if (isFirstScreen) openTab();
    else incomingCallScreen.close();
  }, [hasNoCall, navigation, screenKey, incomingCallScreen]);

  const rejectAll = () => {
    for (const call of ringingCalls) {
      const { token, channelid } = call;
      // A disconnected socket would buffer this event, and later decline the doctor's next call.
      if (socket?.connected) {
        // The app ignores the response, so the `refId` doesn't have to be unique.
        socket.emit('requestreject', { appVersion: appVersions.internalVersion, token, channelid, refId: 'any' });
      }
      rejectCall(call);
    }
  };
  const answer = () => {
    const [call] = ringingCalls;
    if (!call) return;
    setAnsweredCall(call);
    acceptCall(call);
    const params = { ...call, directionSource: DirectionSources.CallRingScreen };
    navigateOrReplace(navigation, ScreenNames.Conference, params);
  };

  const ringStartTimes = ringingCalls.map(({ rangAt = 0 }) => rangAt);
  useRingtone({
    isRinging: hasSound && !hasNoCall && !answeredCall,
    onTimeout: rejectAll,
    ringStartTime: Math.max(0, ...ringStartTimes),
  });
  useBackKey(rejectAll);
  // The answered call no longer rings, but stays visible until the screen of the call has opened.
  return { calls: answeredCall ? [answeredCall] : ringingCalls, answer, rejectAll };
}
