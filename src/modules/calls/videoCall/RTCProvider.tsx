import { type ReactNode, useEffect, useState } from 'react';

import { useSocketEvent } from '@/modules/realtime/SocketContext';

import { callEventSchema, isEventOfCall, statusEventSchema, userEventSchema } from '../events';
import { loadVideoService } from '../videoServices/videoServices';
import { RTCContext, useRTCActions, useRTCSelector } from './contexts';
import type { Room, ServiceName } from './state';
import { VideoCall } from './VideoCall';

/** The context value never changes, so that a call doesn't render the whole app again. */
export function RTCProvider({ children }: { children: ReactNode }) {
  const [videoCall] = useState(() => new VideoCall());
  useEffect(() => () => videoCall.reset(), [videoCall]);
  return (
    <RTCContext value={videoCall}>
      <VideoConnections />
      {children}
    </RTCContext>
  );
}

/**
 * Renders the React provider of each video service that the app has used. The providers stay mounted after a call: if
 * the patient hangs up before Zoom has joined, Zoom still joins, and its provider then has to leave the call.
 */
function VideoConnections() {
  const room = useRTCSelector((state) => state.room);
  const [usedServices, setUsedServices] = useState<ServiceName[]>([]);
  const isNewService = room && !usedServices.includes(room.serviceName);
  if (isNewService) setUsedServices([...usedServices, room.serviceName]);

  return usedServices.map((serviceName) => {
    const { Provider } = loadVideoService(serviceName);
    const isInUse = room?.serviceName === serviceName;
    return <Provider key={serviceName}>{isInUse && <ServiceConnection key={room.accessToken} room={room} />}</Provider>;
  });
}

function ServiceConnection({ room }: { room: Room }) {
  const videoCall = useRTCActions();
  const { Adapter } = loadVideoService(room.serviceName);

  useEffect(() => {
    // Connect later, because the parent `Provider` initializes the video service in an effect that runs after this one.
    const timer = setTimeout(() => {
      if (videoCall.value.connectionState === 'CONNECTING') videoCall.adapter?.connect(room);
    });
    return () => clearTimeout(timer);
  }, [videoCall, room]);

  useSocketEvent('endsession', callEventSchema, (session) => {
    if (session.token && isEventOfCall(session, room)) videoCall.disconnect();
  });
  useSocketEvent('userjoined', userEventSchema, (user) => {
    if (isEventOfCall(user, room)) videoCall.addParticipant(user);
  });
  useSocketEvent('userleave', userEventSchema, (user) => {
    if (isEventOfCall(user, room)) videoCall.participantDisconnected(user.userid);
  });
  useSocketEvent('status', statusEventSchema, ({ refId, result }) => {
    if (refId === 'userlist-request') videoCall.setParticipants(result);
  });

  // A ref callback has to stay the same function, or React calls it in each render.
  const [setAdapter] = useState(() => (adapter: VideoCall['adapter']) => {
    videoCall.adapter = adapter;
  });
  return <Adapter videoCall={videoCall} ref={setAdapter} />;
}
