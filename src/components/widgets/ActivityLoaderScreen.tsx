import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { ActivityIndicator, type ActivityIndicatorProps } from '../busy/ActivityIndicator';

/** Fills its parent and shows a spinner in the centre. Touches beside the spinner reach the views behind it. */
export function ActivityLoaderScreen({ loaderCacheID, children }: { loaderCacheID?: string; children?: ReactNode }) {
  return (
    <View style={[styles.centred, styles.passTouches]}>
      <ActivityIndicator loaderCacheID={loaderCacheID} />
      {children}
    </View>
  );
}

export function BottomTabbedActivityLoader(indicatorProps: ActivityIndicatorProps) {
  return (
    <View style={styles.centred}>
      <ActivityIndicator {...indicatorProps} showLogo />
    </View>
  );
}

const styles = StyleSheet.create({
  centred: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  passTouches: { pointerEvents: 'box-none' },
});
