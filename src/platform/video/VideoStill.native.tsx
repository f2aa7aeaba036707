/*
 * Shows a video without controls and never starts it, so the picture stays at the first frame. The
 * player's status is watched only to report errors.
 */
import { useVideoPlayer, VideoView } from 'expo-video';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';

import type { VideoStillProps } from './VideoStill.types';

/** Shows the first frame of a video and fills its parent. */
export function VideoStill({ uri, contentFit, onError }: VideoStillProps) {
  const isPath = uri.startsWith('/');
  const player = useVideoPlayer(isPath ? `file://${uri}` : uri);
  useEffect(() => {
    const subscription = player.addListener('statusChange', ({ status }) => {
      if (status === 'error') onError?.();
    });
    return () => subscription.remove();
  }, [player, onError]);
  return (
    <View style={styles.container}>
      <VideoView player={player} nativeControls={false} contentFit={contentFit} style={styles.video} />
    </View>
  );
}

/**
 * Without `pointerEvents: 'none'`, the still would catch touches meant for views around it.
 */
const styles = StyleSheet.create({
  container: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
  video: { flex: 1 },
});
