import { useEventListener } from 'expo';
import { useVideoPlayer, VideoView } from 'expo-video';
import { StyleSheet, View } from 'react-native';

import type { VideoStillProps } from './VideoStill.types';

/** The first frame of a video, over the whole of its parent. */
export function VideoStill({ uri, contentFit, onError }: VideoStillProps) {
  const player = useVideoPlayer(uri.startsWith('/') ? `file://${uri}` : uri);
  useEventListener(player, 'statusChange', ({ status }) => {
    if (status === 'error') onError?.();
  });
  return (
    <View style={styles.cover}>
      <VideoView player={player} nativeControls={false} contentFit={contentFit} style={styles.video} />
    </View>
  );
}

const styles = StyleSheet.create({ cover: { ...StyleSheet.absoluteFill, pointerEvents: 'none' }, video: { flex: 1 } });
