import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { ActivityIndicator, type ActivityIndicatorProps } from '../busy/ActivityIndicator';

/** Fills its parent with a centred spinner; touches beside it reach what lies below. */
export function ActivityLoaderScreen({ loaderCacheID, children }: { loaderCacheID?: string; children?: ReactNode }) {
  return (
    <View style={[styles.centred, styles.letsThrough]}>
      <ActivityIndicator loaderCacheID={loaderCacheID} />
      {children}
    </View>
  );
}

/** The same for a tab; the indicator gets all props. */
export function BottomTabbedActivityLoader(props: ActivityIndicatorProps) {
  return (
    <View style={styles.centred}>
      <ActivityIndicator {...props} showLogo />
    </View>
  );
}

const styles = StyleSheet.create({
  centred: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  letsThrough: { pointerEvents: 'box-none' },
});
