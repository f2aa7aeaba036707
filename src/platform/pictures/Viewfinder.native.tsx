import { CameraView } from 'expo-camera';
import { StyleSheet } from 'react-native';

/** What a camera sees, over the whole of its parent. It needs the camera's permission. */
export const Viewfinder = ({ facing = 'back' }: { facing?: 'front' | 'back' }) => (
  <CameraView facing={facing} style={styles.cover} />
);

const styles = StyleSheet.create({ cover: { ...StyleSheet.absoluteFill, pointerEvents: 'none' } });
