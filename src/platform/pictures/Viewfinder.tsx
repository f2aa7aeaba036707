import { useEffect, useRef } from 'react';

import { closeCamera, openCamera } from './cameraWindow';

/** Shows the camera's live picture and fills its parent. Requires the camera permission. */
export function Viewfinder({ facing = 'back' }: { facing?: 'front' | 'back' }) {
  const videoRef = useRef<HTMLVideoElement>(null);
  useEffect(() => {
    // If the camera fails, the video stays transparent.
    const streamPromise = openCamera(facing).catch(() => undefined);
    void streamPromise.then((stream) => {
      if (stream && videoRef.current) videoRef.current.srcObject = stream;
    });
    return () => {
      void streamPromise.then((stream) => {
        if (stream) closeCamera(stream);
      });
    };
  }, [facing]);
  return <video ref={videoRef} autoPlay muted playsInline style={fillParent} />;
}

const fillParent = { position: 'absolute', width: '100%', height: '100%', objectFit: 'cover' } as const;
