import { createContext, useContext, useEffect, useEffectEvent } from 'react';
import type { Socket } from 'socket.io-client';

import { readShape } from '@/core/requests/readAs';
import type { Shape } from '@/core/requests/shapes';

import type { ServerEvent } from './events';
import type { StatsMonitor } from './StatsMonitor';

export type SocketValue = { socket: Socket | null; pingMonitor: StatsMonitor | null };

export const SocketContext = createContext<SocketValue>({ socket: null, pingMonitor: null });

export const useSocket = (): SocketValue => useContext(SocketContext);

/** Hears an event for as long as the component is there. One of another shape is left out. */
export function useSocketEvent<Payload>(event: ServerEvent, shape: Shape<Payload>, listener: (heard: Payload) => void) {
  const { socket } = useSocket();
  const hear = useEffectEvent((given: unknown) => {
    const payload = readShape(shape, given);
    if (payload !== undefined) listener(payload);
  });
  useEffect(() => {
    const handler = (given: unknown) => hear(given);
    socket?.on(event, handler);
    return () => void socket?.off(event, handler);
  }, [socket, event]);
}
