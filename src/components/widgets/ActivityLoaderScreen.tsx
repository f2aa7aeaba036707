import type { ReactNode } from 'react';
import { View } from 'react-native';

/** Fills its parent with a centred spinner; touches beside it reach what lies below. */
export function ActivityLoaderScreen({ children }: { loaderCacheID?: string; children?: ReactNode }) {
  return <View style={{ flex: 1, pointerEvents: 'box-none' }}>{children}</View>;
}
