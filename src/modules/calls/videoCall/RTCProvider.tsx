import { type ReactNode, useEffect, useState } from 'react';

import { useSocketEvent } from '@/modules/realtime/SocketContext';

import { callEventSchema, isEventOfCall, statusEventSchema, userEventSchema } from '../events';
import { loadVideoService } from '../videoServices/videoServices';
import { RTCContext, useRTCActions, useRTCSelector } from './contexts';
import type { Room, ServiceName } from './state';
import { VideoCall } from './VideoCall';

/** Provides the video call. The context value never changes, so that a call doesn't render the whole app again. */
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
 * Renders the React provider of each video service that a call has used, such as Zoom. The provider stays mounted after
 * the call, because Zoom can still join a call that the patient has already ended, and then has to leave it.
 */
function VideoConnections() {
  const room = useRTCSelector((state) => state.room);
  const [usedServices, setUsedServices] = useState<ServiceName[]>([]);
  const isNewService = room && !usedServices.includes(room.serviceName);
  // After this change, React renders again immediately, now with the provider of the new service.
  if (isNewService) setUsedServices([...usedServices, room.serviceName]);

  return usedServices.map((serviceName) => {
    const { Provider } = loadVideoService(serviceName);
    const isInUse = room?.serviceName === serviceName;
    return <Provider key={serviceName}>{isInUse && <ServiceConnection key={room.accessToken} room={room} />}</Provider>;
  });
}

/** Connects one call to its video service, and updates the call when the socket reports changes. */
function ServiceConnection({ room }: { room: Room }) {
  const videoCall = useRTCActions();
  const { Adapter } = loadVideoService(room.serviceName);

  useEffect(() => {
    // The service's provider may initialize the service in an effect. React runs the effects of parents last, so
    // connect after a timer.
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
