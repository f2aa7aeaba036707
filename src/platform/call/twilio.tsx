import { useEffect, useImperativeHandle, useLayoutEffect, useRef, useState, useSyncExternalStore } from 'react';
import { View } from 'react-native';

import { BrowserRoom, pictures } from './BrowserRoom';
import type { LocalViewProps, ParticipantViewProps, RoomProps } from './twilio.types';

/** What the phone's package offers, over the browser's own peer connection. It draws nothing. */
export function TwilioVideo({ ref, ...events }: RoomProps) {
  const [room] = useState(() => new BrowserRoom());
  useImperativeHandle(ref, () => room, [room]);
  // As on a phone, a view that has gone hears nothing more, but its room stays open.
  useLayoutEffect(() => {
    room.events = events;
    return () => {
      room.events = undefined;
    };
  });
  return null;
}

export const TwilioVideoLocalView = (props: LocalViewProps) => <Picture {...props} side="local" />;

export const TwilioVideoParticipantView = (props: ParticipantViewProps) => <Picture {...props} side="remote" />;

const labels = { local: 'Your camera', remote: 'Your doctor’s camera' };

function Picture({ side, scaleType, style }: Omit<LocalViewProps, 'enabled'> & { side: 'local' | 'remote' }) {
  const stream = useSyncExternalStore(pictures.subscribe, () => pictures.value[side]);
  const video = useRef<HTMLVideoElement>(null);
  useEffect(() => {
    if (video.current) video.current.srcObject = stream ?? null;
  }, [stream]);
  const objectFit = scaleType === 'fit' ? 'contain' : 'cover';
  return (
    <View style={style}>
      <video ref={video} aria-label={labels[side]} autoPlay muted playsInline style={{ ...whole, objectFit }} />
    </View>
  );
}

const whole = { position: 'absolute', width: '100%', height: '100%' } as const;
