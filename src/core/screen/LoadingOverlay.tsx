import { StyleSheet, View } from 'react-native';

import { ActivityIndicator, type ActivityIndicatorProps } from '@/components/busy/ActivityIndicator';
import { Theme } from '@/components/theme/Theme';

/** Covers its parent, and takes its touches, while something is under way. */
export function LoadingOverlay(props: ActivityIndicatorProps) {
  return (
    <View style={styles.cover}>
      <ActivityIndicator size={48} {...props} />
    </View>
  );
}

const styles = StyleSheet.create({
  cover: {
    ...StyleSheet.absoluteFill,
    zIndex: 999,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Theme.Colors.brand.scrim,
  },
});
