import { type StatusChangeEventPayload, useVideoPlayer, VideoView } from 'expo-video';
import { useEffect, useEffectEvent } from 'react';
import { StyleSheet } from 'react-native';

export type VideoProps = {
  uri: string;
  /** It waits for data, or no longer does. */
  onBuffer?: (isBuffering: boolean) => void;
  onLoad?: () => void;
  onError?: (failure: unknown) => void;
};

export function VideoPlayer({ uri, onBuffer, onLoad, onError }: VideoProps) {
  const player = useVideoPlayer(uri);
  const tell = useEffectEvent(({ status, error }: StatusChangeEventPayload) => {
    onBuffer?.(status === 'loading');
    if (status === 'readyToPlay') onLoad?.();
    if (status === 'error') onError?.(error);
  });
  useEffect(() => {
    tell({ status: player.status });
    const listener = player.addListener('statusChange', (change) => tell(change));
    return () => listener.remove();
  }, [player]);
  return (
    <VideoView player={player} nativeControls contentFit="contain" surfaceType="textureView" style={styles.fill} />
  );
}

const styles = StyleSheet.create({ fill: { ...StyleSheet.absoluteFill, width: '100%', height: '100%' } });
