import { createContext, useContext, useEffect, useEffectEvent } from 'react';

import { useOnBecomingTrue } from '@/core/hooks/useOnBecomingTrue';
import { parseWith } from '@/core/schemas/parseAs';
import type { Schema } from '@/core/schemas/schema';
import { useAppSelector } from '@/core/store/useAppSelector';

import type { ServerEvent } from './events';
import type { LiveSocket } from './LiveSocket';
import type { StatsMonitor } from './StatsMonitor';

type SocketContextValue = { socket: LiveSocket | null; pingMonitor: StatsMonitor | null };

export const SocketContext = createContext<SocketContextValue>({ socket: null, pingMonitor: null });

export const useSocket = (): SocketContextValue => useContext(SocketContext);

/**
 * Calls the listener for each event with this name while the component is mounted. Events whose payload doesn't match
 * the schema are ignored.
 */
export function useSocketEvent<Payload>(
  eventName: ServerEvent,
  schema: Schema<Payload>,
  listener: (payload: Payload) => void,
) {
  const { socket } = useSocket();
  const parseAndHandle = useEffectEvent((rawPayload: unknown) => {
    const payload = parseWith(schema, rawPayload);
    if (payload !== undefined) listener(payload);
  });
  useEffect(() => {
    const socketHandler = (rawPayload: unknown) => parseAndHandle(rawPayload);
    socket?.on(eventName, socketHandler);
    return () => {
      socket?.off(eventName, socketHandler);
    };
  }, [socket, eventName]);
}

/**
 * Runs the task each time the socket reconnects, for example to fetch data again. The back end doesn't repeat the
 * events that the app has missed.
 */
export function useOnReconnect(task: () => void): void {
  const isConnected = useAppSelector((state) => state.Connection.socketConnection === 'connected');
  useOnBecomingTrue(isConnected, task);
}
