import { type ReactNode, useEffect, useState } from 'react';

import { useSocketEvent } from '@/modules/realtime/SocketContext';

import { callEventSchema, concerns, statusEvent, userEvent } from '../events';
import { services } from '../services/services';
import { CallLayer } from './CallLayer';
import { RTCContext, useRTCActions, useRTCSelector } from './contexts';
import type { Room, ServiceName } from './state';

/** Holds the call for the whole app. Its value never changes, so a call draws nothing here again. */
export function RTCProvider({ children }: { children: ReactNode }) {
  const [layer] = useState(() => new CallLayer());
  useEffect(() => () => layer.reset(), [layer]);
  return (
    <RTCContext value={layer}>
      <Services />
      {children}
    </RTCContext>
  );
}

function Services() {
  const room = useRTCSelector((state) => state.room);
  // A service is set up at its first call, and stays so.
  const [used, setUsed] = useState<ServiceName[]>([]);
  if (room && !used.includes(room.sdk)) setUsed([...used, room.sdk]);

  return used.map((name) => {
    const { Provider } = services[name]();
    return <Provider key={name}>{room?.sdk === name && <Connection key={room.accessToken} room={room} />}</Provider>;
  });
}

/** There for the length of one call. */
function Connection({ room }: { room: Room }) {
  const layer = useRTCActions();
  const { Adapter } = services[room.sdk]();

  useEffect(() => {
    // After this pass, in which the service's provider may have yet to set it up.
    const start = setTimeout(() => layer.value.connectionState === 'CONNECTING' && layer.adapter?.connect(room));
    return () => clearTimeout(start);
  }, [layer, room]);

  useSocketEvent('endsession', callEventSchema, (ended) => ended.token && concerns(ended, room) && layer.disconnect());
  useSocketEvent('userjoined', userEvent, (user) => concerns(user, room) && layer.userJoined(user));
  useSocketEvent('userleave', userEvent, (user) => concerns(user, room) && layer.participantDisconnected(user.userid));
  useSocketEvent('status', statusEvent, ({ refId, result }) => refId === 'userlist-request' && layer.setUsers(result));

  const [attach] = useState(() => (adapter: CallLayer['adapter']) => {
    layer.adapter = adapter;
  });
  return <Adapter ctx={layer} ref={attach} />;
}
