import { CameraView } from 'expo-camera';
import { StyleSheet } from 'react-native';

/** Shows the camera's live picture and fills its parent. Requires the camera permission. */
export const Viewfinder = ({ facing = 'back' }: { facing?: 'front' | 'back' }) => (
  <CameraView facing={facing} style={styles.fillParent} />
);

const styles = StyleSheet.create({ fillParent: { ...StyleSheet.absoluteFill, pointerEvents: 'none' } });
