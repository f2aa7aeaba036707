import { useLazyModule } from '../useLazyModule';
import type { VideoProps } from './VideoPlayer';

const loadVideoPlayer = async () => (await import('./VideoPlayer')).VideoPlayer;

/** A video player that fills its parent. The video starts when the user presses play. */
export function Video(props: VideoProps) {
  const VideoPlayer = useLazyModule(loadVideoPlayer, props.onError);
  return VideoPlayer ? <VideoPlayer key={props.uri} {...props} /> : null;
}
