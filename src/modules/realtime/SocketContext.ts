import { createContext, useContext, useEffect, useEffectEvent } from 'react';

import { useOnBecomingTrue } from '@/core/hooks/useOnBecomingTrue';
import { parseWith } from '@/core/schemas/parseAs';
import type { Schema } from '@/core/schemas/schema';
import { useAppSelector } from '@/core/store/useAppSelector';

import type { ServerEvent } from './events';
import type { LiveSocket } from './LiveSocket';
import type { StatsMonitor } from './StatsMonitor';

export type SocketValue = { socket: LiveSocket | null; pingMonitor: StatsMonitor | null };

export const SocketContext = createContext<SocketValue>({ socket: null, pingMonitor: null });

export const useSocket = (): SocketValue => useContext(SocketContext);

/** Hears an event for as long as the component is there. One of another shape is left out. */
export function useSocketEvent<Payload>(
  event: ServerEvent,
  shape: Schema<Payload>,
  listener: (heard: Payload) => void,
) {
  const { socket } = useSocket();
  const hear = useEffectEvent((given: unknown) => {
    const payload = parseWith(shape, given);
    if (payload !== undefined) listener(payload);
  });
  useEffect(() => {
    const handler = (given: unknown) => hear(given);
    socket?.on(event, handler);
    return () => void socket?.off(event, handler);
  }, [socket, event]);
}

/** Runs the task each time the live connection is back: what was sent meanwhile hasn't come. */
export const useOnReconnect = (task: () => void): void =>
  useOnBecomingTrue(
    useAppSelector((state) => state.Connection.socketConnection === 'connected'),
    task,
  );
