import { useLazyModule } from '../useLazyModule';
import type { VideoProps } from './VideoPlayer';

const loadPlayer = async () => (await import('./VideoPlayer')).VideoPlayer;

/** A video that fills its parent, paused at first. */
export function Video(props: VideoProps) {
  const Player = useLazyModule(loadPlayer, props.onError);
  return Player ? <Player key={props.uri} {...props} /> : null;
}
