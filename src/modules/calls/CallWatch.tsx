import { type ReactNode, useEffect, useEffectEvent } from 'react';

import { calendarDateFormat } from '@/core/dates/patterns';
import { toPhil } from '@/core/dates/philippineTime';
import { useIsAppActive, useOnForeground } from '@/core/hooks/appState';
import { usePhilippineDay } from '@/core/hooks/usePhilippineDay';
import { useTimer } from '@/core/hooks/useTimer';
import { usePolling } from '@/core/reading/usePolling';
import { useQuery } from '@/core/reading/useQuery';
import { useRetry } from '@/core/reading/useRetry';
import { id, objectOf } from '@/core/schemas/schema';
import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';
import { isPending, selectBookings } from '@/modules/onDemand/bookings';
import { useSocketEvent } from '@/modules/realtime/SocketContext';

import { fetchAndRingCalls } from './CallService';
import { callEventSchema, confirmationSchema } from './events';
import { rejectMissedCalls, ringIfAllowed, stopRingingAfterAnswer } from './ringing';
import { invalidateActiveSessions } from './service';
import { Call } from './slice';
import { useRTCSelector } from './videoCall/contexts';

/** The event that the socket sends when the app has subscribed to a patient record. `token` identifies this record. */
const subscriptionSchema = objectOf({ token: id });

/** If the app has several reasons to fetch the active sessions within this delay, it fetches them only once. */
const refreshDelayMs = 200;
const pollIntervalMs = 15_000;
/** With a larger difference between the clocks of phone and server, a new call can seem too old to ring. */
const maxClockDifferenceMs = 60_000;

/**
 * Makes a call ring when the socket announces its start, and stops the ringing when the socket announces its end. Also
 * fetches the active sessions, because the app can miss these events, for example in the background.
 */
export function CallWatch({ children }: { children: ReactNode }) {
  const isSignedIn = useAppSelector((state) => Boolean(state.Account.accessToken));
  const canRefresh = useIsAppActive() && isSignedIn;
  const calls = useAppSelector((state) => state.Call.calls);
  const hasNoVideoCall = useRTCSelector((state) => state.connectionState === 'DISCONNECTED');
  const isClockWrong = useAppSelector((state) => Math.abs(state.Time.delta ?? 0) > maxClockDifferenceMs);
  const isSocketDisconnected = useAppSelector((state) => !state.Connection.hasInternet);

  const sessionsQuery = useQuery(fetchAndRingCalls, [], { enabled: false });
  const { refreshSilently, failure } = sessionsQuery;
  const timer = useTimer();
  const refreshSoon = useEffectEvent(() => {
    timer.start(refreshDelayMs, () => {
      if (canRefresh) void refreshSilently();
    });
  });
  // Refresh when a dependency changes, because the app may have missed an event or ignored a call before the change.
  useEffect(() => refreshSoon(), [canRefresh, calls, hasNoVideoCall, isClockWrong]);
  useOnForeground(rejectMissedCalls);

  useSocketEvent('requeststart', callEventSchema, (call) => {
    if (call.start_date) void ringIfAllowed(call, { isFromSocketEvent: true });
    refreshSoon();
  });
  useSocketEvent('confirmsession', confirmationSchema, stopRingingAfterAnswer);
  useSocketEvent('endsession', callEventSchema, ({ token, channelid }) => {
    invalidateActiveSessions();
    if (token) store.dispatch(Call.resetCall(token, channelid));
    refreshSoon();
  });
  // The socket doesn't announce calls that began before the subscription, so fetch the active sessions.
  useSocketEvent('status', subscriptionSchema, () => refreshSoon());

  // A disconnected socket gets no events, so fetch the active sessions repeatedly. After a failed request, `useQuery`
  // already retries.
  const shouldRepeat = canRefresh && isSocketDisconnected && failure === undefined;
  useRetry(shouldRepeat, () => refreshSoon());

  const isWaitingForDoctor = useIsWaitingForDoctor();
  usePolling(sessionsQuery, pollIntervalMs, isWaitingForDoctor && canRefresh && hasNoVideoCall);
  return children;
}

/**
 * Whether a new patient's request for today is waiting for a doctor's response. After accepting the request, the doctor
 * can call immediately. The app then hasn't subscribed to the new patient record yet, so only polling finds the call.
 */
function useIsWaitingForDoctor(): boolean {
  const today = usePhilippineDay();
  return useAppSelector(({ EventsList, OnDemand }) => {
    const hasRequestForToday = EventsList.newRequests.some(({ status, appointmentdate }) => {
      const isForToday = !appointmentdate || toPhil(appointmentdate, calendarDateFormat) === today;
      return status === 'Pending' && isForToday;
    });
    return hasRequestForToday || selectBookings(OnDemand).some(isPending);
  });
}
