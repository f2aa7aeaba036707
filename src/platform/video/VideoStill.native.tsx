import { useVideoPlayer, VideoView } from 'expo-video';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';

import type { VideoStillProps } from './VideoStill.types';

/** The first frame of a video, over the whole of its parent. */
export function VideoStill({ uri, contentFit, onError }: VideoStillProps) {
  const player = useVideoPlayer(uri.startsWith('/') ? `file://${uri}` : uri);
  useEffect(() => {
    const listening = player.addListener('statusChange', ({ status }) => {
      if (status === 'error') onError?.();
    });
    return () => listening.remove();
  }, [player, onError]);
  return (
    <View style={styles.cover}>
      <VideoView player={player} nativeControls={false} contentFit={contentFit} style={styles.video} />
    </View>
  );
}

const styles = StyleSheet.create({ cover: { ...StyleSheet.absoluteFill, pointerEvents: 'none' }, video: { flex: 1 } });
