import { useNavigation, useRoute } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { shallowEqual } from 'react-redux';

import { appVersions } from '@/core/config';
import { useIsAppActive } from '@/core/hooks/appState';
import { useBackKey } from '@/core/hooks/useBackKey';
import type { CallRecord } from '@/core/navigation/callRecord';
import { navigateOrReplace } from '@/core/navigation/navigateOrReplace';
import { openTab } from '@/core/navigation/openTab';
import { cleanQueue } from '@/core/navigation/queue';
import type { QueuedRouteSource } from '@/core/navigation/queueEntry';
import { useOwnScreen } from '@/core/navigation/useOwnScreen';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useSocket } from '@/modules/realtime/SocketContext';
import { startRingtone, startVibration, stopRingtone, stopVibration } from '@/platform/call/sound';
import { systemName } from '@/platform/device/device';

import { DirectionSources } from '../../constants';
import { acceptCall, getRingingCalls, rejectCall } from '../../ringing';
import { ScreenNames } from '../../routeNames';

const ringTime = 45_000;

export const useRingingCalls = () => useAppSelector((state) => getRingingCalls(state.Call.calls), shallowEqual);

function fallSilent() {
  stopRingtone();
  stopVibration();
}

/**
 * Rings and vibrates, until the time is up. It begins anew with each later `start`, when a doctor rings again, and at
 * each return to the app: out of sight it may be heard, but nobody has been there to answer.
 */
export function useRingtone(isRinging: boolean, onTimeUp: () => void, start = 0): void {
  const giveUp = useEffectEvent(onTimeUp);
  const isSeen = useIsAppActive();
  const begun = useRef(-1);
  useEffect(() => {
    if (!isRinging) return;
    // Who leaves the app while it rings wants it silent.
    if (isSeen || start > begun.current) {
      startVibration(systemName === 'ios' ? [1000, 1000] : [1000, 2000]);
      startRingtone();
    }
    begun.current = start;
    const timer = setTimeout(() => (isSeen ? giveUp() : fallSilent()), ringTime);
    return () => {
      clearTimeout(timer);
      fallSilent();
    };
  }, [isRinging, start, isSeen]);
}

export function useRinging(source?: QueuedRouteSource | '') {
  const navigation = useNavigation();
  const { key } = useRoute();
  const ownScreen = useOwnScreen();
  const { socket } = useSocket();
  const calls = useRingingCalls();
  // Several that begin at once make no sound until one is left.
  const [isHeard, setIsHeard] = useState(false);
  if (calls.length === 1 && !isHeard) setIsHeard(true);
  const [answered, setAnswered] = useState<CallRecord>();

  useEffect(() => {
    if (source) cleanQueue(source);
  }, [source]);

  // Declined, missed, or given up by the doctor.
  const isOver = !calls.length && !answered;
  useEffect(() => {
    if (!isOver) return;
    // The patient goes on where the call came in.
    if (navigation.getState()?.routes[0]?.key === key) openTab();
    else ownScreen.close();
  }, [isOver, navigation, key, ownScreen]);

  const rejectAll = () => {
    for (const call of calls) {
      const { token, channelid } = call;
      const answer = { appVersion: appVersions.internalVersion, token, channelid, refId: 'any' };
      // The client would store it up while it is cut off, and decline the doctor's next try with it.
      if (socket?.connected) socket.emit('requestreject', answer);
      rejectCall(call);
    }
  };
  const answer = () => {
    const [call] = calls;
    if (!call) return;
    setAnswered(call);
    acceptCall(call);
    navigateOrReplace(navigation, ScreenNames.Conference, {
      ...call,
      directionSource: DirectionSources.CallRingScreen,
    });
  };

  const newest = Math.max(0, ...calls.map(({ rangAt = 0 }) => rangAt));
  useRingtone(isHeard && !isOver && !answered, rejectAll, newest);
  useBackKey(rejectAll);
  return { calls: answered ? [answered] : calls, answer, rejectAll };
}
