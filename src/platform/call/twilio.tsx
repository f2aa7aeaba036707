import { useEffect, useImperativeHandle, useLayoutEffect, useRef, useState, useSyncExternalStore } from 'react';
import { View } from 'react-native';

import { BrowserRoom, videoStreams } from './BrowserRoom';
import type { LocalViewProps, ParticipantViewProps, RoomProps } from './twilio.types';

/** Replaces the component of Twilio's package, which only works on phones. Renders nothing. */
export function TwilioVideo({ ref, ...events }: RoomProps) {
  const [room] = useState(() => new BrowserRoom());
  useImperativeHandle(ref, () => room, [room]);
  // As on a phone, the room stays connected after this component has unmounted, but reports no more events.
  useLayoutEffect(() => {
    room.events = events;
    return () => {
      room.events = undefined;
    };
  });
  return null;
}

export const TwilioVideoLocalView = (props: LocalViewProps) => <VideoStream {...props} camera="local" />;

export const TwilioVideoParticipantView = (props: ParticipantViewProps) => <VideoStream {...props} camera="remote" />;

const cameraLabels = { local: 'Your camera', remote: 'Your doctor’s camera' };

type VideoStreamProps = Pick<LocalViewProps, 'scaleType' | 'style'> & { camera: 'local' | 'remote' };

function VideoStream({ camera, scaleType, style }: VideoStreamProps) {
  const stream = useSyncExternalStore(videoStreams.subscribe, () => videoStreams.value[camera]);
  const videoRef = useRef<HTMLVideoElement>(null);
  useEffect(() => {
    if (videoRef.current) videoRef.current.srcObject = stream ?? null;
  }, [stream]);
  const objectFit = scaleType === 'fit' ? 'contain' : 'cover';
  return (
    <View style={style}>
      <video
        ref={videoRef}
        aria-label={cameraLabels[camera]}
        autoPlay
        muted
        playsInline
        style={{ ...fillParent, objectFit }}
      />
    </View>
  );
}

const fillParent = { position: 'absolute', width: '100%', height: '100%' } as const;
