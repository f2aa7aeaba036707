import { type ReactNode, useEffect, useState } from 'react';

import { useAppSelector } from '@/core/store/useAppSelector';

import { connect, joinValidTokens } from './connection';
import { LiveSocket } from './LiveSocket';
import { SocketContext } from './SocketContext';
import { StatsMonitor } from './StatsMonitor';

function createContextValue() {
  const socket = new LiveSocket();
  return { socket, pingMonitor: new StatsMonitor(socket) };
}

/** Provides the app's only socket. The socket is connected while the patient is signed in. */
export function SocketProvider({ children }: { children: ReactNode }) {
  const [contextValue] = useState(createContextValue);
  const { socket, pingMonitor } = contextValue;
  const accessToken = useAppSelector((state) => state.Account.accessToken);
  const patientRecords = useAppSelector((state) => state.Account.details.validTokenObjects);

  useEffect(() => {
    if (!accessToken) return undefined;
    const disconnect = connect(socket, pingMonitor);
    return disconnect;
  }, [socket, pingMonitor, accessToken]);

  // When the list changes, it can contain new patient records, so subscribe to the events of all records again.
  useEffect(() => joinValidTokens(socket, patientRecords), [socket, patientRecords]);

  return <SocketContext value={contextValue}>{children}</SocketContext>;
}
