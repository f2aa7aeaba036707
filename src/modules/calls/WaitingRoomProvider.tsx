import { createContext, type ReactNode, useContext, useEffect, useMemo, useState } from 'react';
import { AppState } from 'react-native';

import { useAppSelector } from '@/core/store/useAppSelector';
import { selectUpcomingAppointments } from '@/modules/appointments/groups/upcomingAppointments';
import type { LiveSocket } from '@/modules/realtime/LiveSocket';
import { useSocket } from '@/modules/realtime/SocketContext';

/** `token` identifies the patient's record at one doctor, and `pqeid` the consultation. */
type QueuedAppointment = { token: string; pqeid: string };

const presenceIntervalMs = 300_000;

const WaitingRoomContext = createContext({
  addAppointment: (_appointment?: Partial<QueuedAppointment>) => {},
  removeAppointment: (_token?: string) => {},
});

/** @unused */
export const useWaitingRoom = () => useContext(WaitingRoomContext);

/** Tells the clinic that the patient is waiting for an online consultation. No screen uses this yet. */
export function WaitingRoomProvider({ children }: { children: ReactNode }) {
  const { socket } = useSocket();
  const [appointment, setAppointment] = useState<QueuedAppointment>();
  const isQueued = useAppSelector(({ EventsList }) => {
    if (!appointment) return false;
    const { todaysAppointment } = selectUpcomingAppointments(EventsList, appointment.token);
    return Boolean(todaysAppointment?.virtualconsult) && todaysAppointment?.status === 'Queued';
  });
  if (appointment && !isQueued) setAppointment(undefined);
  useEffect(() => {
    if (!socket || !appointment) return undefined;
    return sendPresence(socket, appointment);
  }, [socket, appointment]);

  const actions = useMemo(
    () => ({
      addAppointment({ token, pqeid: queueEntryId }: Partial<QueuedAppointment> = {}) {
        if (!token || !queueEntryId) return;
        setAppointment((previousAppointment) => {
          // Keep the same object, because the effect with `sendPresence` runs again for a new object.
          const isSameAppointment = previousAppointment?.token === token && previousAppointment.pqeid === queueEntryId;
          return isSameAppointment ? previousAppointment : { token, pqeid: queueEntryId };
        });
      },
      removeAppointment(token?: string) {
        setAppointment((previousAppointment) => {
          const isOtherAppointment = token && previousAppointment?.token !== token;
          return isOtherAppointment ? previousAppointment : undefined;
        });
      },
    }),
    [],
  );
  return <WaitingRoomContext value={actions}>{children}</WaitingRoomContext>;
}

function sendPresence(socket: LiveSocket, appointment: QueuedAppointment): () => void {
  let presenceTimer: ReturnType<typeof setInterval> | undefined;
  const sendEvent = (eventName: 'waitcall_enter' | 'waitcall_exit') => {
    const now = new Date();
    socket.emit(eventName, {
      ...appointment,
      user: 'patient',
      timestamp: now.getTime(),
      refId: now.toISOString(),
    });
  };
  const enterWaitingRoom = () => {
    // This function can run twice in a row, so stop the previous timer.
    clearInterval(presenceTimer);
    sendEvent('waitcall_enter');
    presenceTimer = setInterval(() => sendEvent('waitcall_enter'), presenceIntervalMs);
  };
  const exitWaitingRoom = () => {
    clearInterval(presenceTimer);
    sendEvent('waitcall_exit');
  };
  enterWaitingRoom();
  const subscription = AppState.addEventListener('change', (appState) => {
    if (appState === 'background') exitWaitingRoom();
    else enterWaitingRoom();
  });
  return () => {
    subscription?.remove();
    exitWaitingRoom();
  };
}
