import type { VideoStillProps } from './VideoStill.types';

/** The first frame of a video, over the whole of its parent. */
export const VideoStill = ({ uri, contentFit: objectFit, onError }: VideoStillProps) => (
  <video
    src={uri}
    muted
    preload="metadata"
    onError={onError}
    style={{ position: 'absolute', width: '100%', height: '100%', objectFit }}
  />
);
