import { type ReactNode, useEffect, useState } from 'react';

import { useAppSelector } from '@/core/store/useAppSelector';

import { connect, joinValidTokens } from './connection';
import { LiveSocket } from './LiveSocket';
import { SocketContext } from './SocketContext';
import { StatsMonitor } from './StatsMonitor';

function createSocket() {
  const socket = new LiveSocket();
  return { socket, pingMonitor: new StatsMonitor(socket) };
}

/** Holds the app's one live connection, for as long as somebody is signed in. */
export function SocketProvider({ children }: { children: ReactNode }) {
  const [value] = useState(createSocket);
  const { socket, pingMonitor } = value;
  const accountJWT = useAppSelector((state) => state.Account.accessToken);
  const validTokens = useAppSelector((state) => state.Account.details.validTokenObjects);

  useEffect(() => (accountJWT ? connect(socket, pingMonitor) : undefined), [socket, pingMonitor, accountJWT]);

  useEffect(() => joinValidTokens(socket, validTokens), [socket, validTokens]);

  return <SocketContext value={value}>{children}</SocketContext>;
}
