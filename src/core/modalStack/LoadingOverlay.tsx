import { StyleSheet, View } from 'react-native';

/** Covers its parent while something is under way. */
export function LoadingOverlay(_: { showLogo?: boolean }) {
  return <View style={StyleSheet.absoluteFill} />;
}
