/*
 * Plays a video with the system's controls and reports its progress to the parent. The hook
 * creates the player and releases it on unmount, and an effect passes each status on to the
 * callbacks.
 */
import { type StatusChangeEventPayload, useVideoPlayer, VideoView } from 'expo-video';
import { useEffect, useEffectEvent } from 'react';
import { StyleSheet } from 'react-native';

export type VideoProps = {
  uri: string;
  onBuffer?: (isBuffering: boolean) => void;
  onLoad?: () => void;
  onError?: (error: unknown) => void;
};

export function VideoPlayer({ uri, onBuffer, onLoad, onError }: VideoProps) {
  const player = useVideoPlayer(uri);
  // Reads the latest callbacks, so the effect needn't subscribe again when the parent passes new
  // functions.
  const handleStatusChange = useEffectEvent(({ status, error }: StatusChangeEventPayload) => {
    // Any other status reports false, so an error also ends the buffering. `onLoad` can run again
    // after later buffering.
    onBuffer?.(status === 'loading');
    if (status === 'readyToPlay') onLoad?.();
    if (status === 'error') onError?.(error);
  });
  useEffect(() => {
    // The player may have changed its status before the listener is added.
    handleStatusChange({ status: player.status });
    const subscription = player.addListener('statusChange', (change) => handleStatusChange(change));
    return () => subscription.remove();
  }, [player]);
  return (
    <VideoView
      player={player}
      nativeControls
      contentFit="contain"
      surfaceType="textureView"
      style={styles.fillParent}
    />
  );
}

const styles = StyleSheet.create({ fillParent: { ...StyleSheet.absoluteFill, width: '100%', height: '100%' } });
