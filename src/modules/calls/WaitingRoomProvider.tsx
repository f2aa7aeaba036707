import { createContext, type ReactNode, useContext, useEffect, useMemo, useState } from 'react';
import { AppState } from 'react-native';

import { useAppSelector } from '@/core/store/useAppSelector';
import { selectUpcomingAppointments } from '@/modules/appointments/groups/upcomingAppointments';
import type { LiveSocket } from '@/modules/realtime/LiveSocket';
import { useSocket } from '@/modules/realtime/SocketContext';

type Waiting = { token: string; pqeid: string };

const presencePause = 300_000;

const WaitingRoomContext = createContext({
  addAppointment: (_appointment?: Partial<Waiting>) => {},
  removeAppointment: (_token?: string) => {},
});

/** @unused */
export const useWaitingRoom = () => useContext(WaitingRoomContext);

/**
 * Tells the clinic that the patient waits for one online consultation, while it is queued and the app is in front. No
 * screen registers one yet.
 */
export function WaitingRoomProvider({ children }: { children: ReactNode }) {
  const { socket } = useSocket();
  const [waiting, setWaiting] = useState<Waiting>();
  const isQueued = useAppSelector(({ EventsList }) => {
    const today = waiting && selectUpcomingAppointments(EventsList, waiting.token).today;
    return Boolean(today?.virtualconsult) && today?.status === 'Queued';
  });
  if (waiting && !isQueued) setWaiting(undefined);
  useEffect(() => (socket && waiting ? keepPresent(socket, waiting) : undefined), [socket, waiting]);

  const actions = useMemo(
    () => ({
      addAppointment({ token, pqeid }: Partial<Waiting> = {}) {
        if (token && pqeid) setWaiting((was) => (was?.token === token && was.pqeid === pqeid ? was : { token, pqeid }));
      },
      removeAppointment: (token?: string) => setWaiting((was) => (token && was?.token !== token ? was : undefined)),
    }),
    [],
  );
  return <WaitingRoomContext value={actions}>{children}</WaitingRoomContext>;
}

function keepPresent(socket: LiveSocket, waiting: Waiting): () => void {
  let repeat: ReturnType<typeof setInterval> | undefined;
  const tell = (event: string) => {
    const now = new Date();
    socket.emit(event, { ...waiting, user: 'patient', timestamp: now.getTime(), refId: now.toISOString() });
  };
  const enter = () => {
    clearInterval(repeat);
    tell('waitcall_enter');
    repeat = setInterval(tell, presencePause, 'waitcall_enter');
  };
  const exit = () => {
    clearInterval(repeat);
    tell('waitcall_exit');
  };
  enter();
  const subscription = AppState.addEventListener('change', (state) => (state === 'background' ? exit() : enter()));
  return () => {
    subscription?.remove();
    exit();
  };
}
