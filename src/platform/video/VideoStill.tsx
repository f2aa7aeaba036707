import type { VideoStillProps } from './VideoStill.types';

/** Shows the first frame of a video and fills its parent. */
export const VideoStill = ({ uri, contentFit: objectFit, onError }: VideoStillProps) => (
  <video
    src={uri}
    muted
    preload="metadata"
    onError={onError}
    style={{ position: 'absolute', width: '100%', height: '100%', objectFit }}
  />
);
