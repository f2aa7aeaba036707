import { type ReactNode, useEffect, useEffectEvent } from 'react';

import { calendarDateFormat } from '@/core/dates/patterns';
import { toPhil } from '@/core/dates/philippineTime';
import { useIsAppActive, useOnForeground } from '@/core/hooks/appState';
import { usePhilippineDay } from '@/core/hooks/usePhilippineDay';
import { useTimer } from '@/core/hooks/useTimer';
import { usePolling } from '@/core/reading/usePolling';
import { useRead } from '@/core/reading/useRead';
import { useRetry } from '@/core/reading/useRetry';
import { id, objectOf } from '@/core/schemas/schema';
import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';
import { isPending, selectBookings } from '@/modules/onDemand/bookings';
import { useSocketEvent } from '@/modules/realtime/SocketContext';

import { fetchActiveSessions } from './CallService';
import { callEventSchema, confirmation } from './events';
import { useRTCSelector } from './layer/contexts';
import { endOldRings, letRing, noteAnswer } from './ringing';
import { noteSessionEnd } from './service';
import { Call } from './slice';

/** The back end's word that a patient record is joined. */
const joined = objectOf({ token: id });

/** In milliseconds: what happens within this time leads to one look. */
const pause = 200;

const minute = 60_000;

/**
 * Learns of each call, and of its end, from the live connection. Whenever one may have begun or ended unheard, it has the
 * running consultations looked through.
 */
export function CallWatch({ children }: { children: ReactNode }) {
  const isSignedIn = useAppSelector((state) => Boolean(state.Account.accessToken));
  const isHere = useIsAppActive() && isSignedIn;
  const calls = useAppSelector((state) => state.Call.calls);
  const isIdle = useRTCSelector((state) => state.connectionState === 'DISCONNECTED');
  // By a wrong clock a call seems old until the right time is known.
  const isClockWrong = useAppSelector((state) => Math.abs(state.Time.delta ?? 0) > minute);
  const isCut = useAppSelector((state) => !state.Connection.hasInternet);

  const reading = useRead(fetchActiveSessions, [], { enabled: false });
  const { refreshSilently, failure } = reading;
  const timer = useTimer();
  const look = useEffectEvent(() => timer.start(pause, () => isHere && refreshSilently()));
  // After each change of one of them.
  useEffect(() => look(), [isHere, calls, isIdle, isClockWrong]);
  useOnForeground(endOldRings);
  useSocketEvent('requeststart', callEventSchema, (call) => {
    if (call.start_date) void letRing(call, true);
    look();
  });
  useSocketEvent('confirmsession', confirmation, noteAnswer);
  useSocketEvent('endsession', callEventSchema, ({ token, channelid }) => {
    noteSessionEnd();
    if (token) store.dispatch(Call.resetCall(token, channelid));
    look();
  });
  // From here on the live connection tells of every call; one that began before is on the list.
  useSocketEvent('status', joined, () => look());
  // Without it nothing tells of a call, though the back end may answer.
  useRetry(isHere && isCut && failure === undefined, () => look());
  usePolling(reading, 15_000, useAwaitsDoctor() && isHere && isIdle);
  return children;
}

/**
 * Whether a doctor may take on a new patient of this account now. That makes a patient record, and the doctor may ring for
 * it before the live connection knows of it.
 */
function useAwaitsDoctor(): boolean {
  const today = usePhilippineDay();
  return useAppSelector(({ EventsList, OnDemand }) => {
    const isForToday = (day?: string) => !day || toPhil(day, calendarDateFormat) === today;
    return (
      EventsList.newRequests.some((one) => one.status === 'Pending' && isForToday(one.appointmentdate)) ||
      selectBookings(OnDemand).some(isPending)
    );
  });
}
