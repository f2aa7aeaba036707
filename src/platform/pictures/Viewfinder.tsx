import { useEffect, useRef } from 'react';

import { closeCamera, openCamera } from './cameraWindow';

/** What a camera sees, over the whole of its parent. It needs the camera's permission. */
export function Viewfinder({ facing = 'back' }: { facing?: 'front' | 'back' }) {
  const video = useRef<HTMLVideoElement>(null);
  useEffect(() => {
    // Without a picture, what lies below stays in sight.
    const opening = openCamera(facing).catch(() => undefined);
    void opening.then((stream) => {
      if (stream && video.current) video.current.srcObject = stream;
    });
    return () => void opening.then((stream) => stream && closeCamera(stream));
  }, [facing]);
  return <video ref={video} autoPlay muted playsInline style={cover} />;
}

const cover = { position: 'absolute', width: '100%', height: '100%', objectFit: 'cover' } as const;
