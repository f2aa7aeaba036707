import type { ReactNode } from 'react';
import { View } from 'react-native';

/** Wraps content that a dialog or an overlay can cover. Screen readers skip covered content. */
export const CoverableContent = ({ isCovered, children }: { isCovered: boolean; children?: ReactNode }) => (
  <View collapsable={false} aria-hidden={isCovered} style={{ flex: 1 }}>
    {children}
  </View>
);
