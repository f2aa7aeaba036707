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
import { rejectOldCalls, ringIfAllowed, stopRingingAfterAnswer } from './ringing';
import { invalidateActiveSessions } from './service';
import { Call } from './slice';
import { useRTCSelector } from './videoCall/contexts';

/** The event that the socket sends when the app has subscribed to a patient record. */
const subscriptionSchema = objectOf({ token: id });

/** The debounce delay before the active calls are fetched. */
const fetchDelayMs = 200;
const pollIntervalMs = 15_000;
/** If the phone's clock is off by more than this, a new call can seem too old to ring. */
const maxClockDifferenceMs = 60_000;

/**
 * Starts and stops the ringing when the socket announces the start and end of a call. The app can miss these events,
 * for example in the background, so this component also fetches the active calls.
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
  const fetchCallsSoon = useEffectEvent(() => {
    timer.start(fetchDelayMs, () => {
      if (canRefresh) void refreshSilently();
    });
  });
  // When one of these values changes, look for calls that the app has missed or ignored until now.
  useEffect(() => fetchCallsSoon(), [canRefresh, calls, hasNoVideoCall, isClockWrong]);
  useOnForeground(rejectOldCalls);

  useSocketEvent('requeststart', callEventSchema, (call) => {
    if (call.start_date) void ringIfAllowed(call, { hasDoctorJustRung: true });
    fetchCallsSoon();
  });
  useSocketEvent('confirmsession', confirmationSchema, stopRingingAfterAnswer);
  useSocketEvent('endsession', callEventSchema, ({ token, channelid }) => {
    invalidateActiveSessions();
    if (token) store.dispatch(Call.resetCall(token, channelid));
    fetchCallsSoon();
  });
  // The socket doesn't announce calls that began before it subscribed to the patient record, so fetch them.
  useSocketEvent('status', subscriptionSchema, () => fetchCallsSoon());

  // Without the socket, calls must be polled. After a failed request, `useQuery` already retries.
  const shouldRepeat = canRefresh && isSocketDisconnected && failure === undefined;
  useRetry(shouldRepeat, () => fetchCallsSoon());

  const isWaitingForDoctor = useIsWaitingForDoctor();
  // When a doctor accepts, a new patient record is created. The socket hasn't subscribed to this record yet, so poll.
  usePolling(sessionsQuery, pollIntervalMs, isWaitingForDoctor && canRefresh && hasNoVideoCall);
  return children;
}

/** Whether a doctor can accept the patient's request today, and then call immediately. */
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
