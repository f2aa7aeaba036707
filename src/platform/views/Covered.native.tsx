import type { ReactNode } from 'react';
import { View } from 'react-native';

/** What a dialog may lie over: a screen reader then passes it by. */
export const Covered = ({ isCovered, children }: { isCovered: boolean; children?: ReactNode }) => (
  <View collapsable={false} aria-hidden={isCovered} style={{ flex: 1 }}>
    {children}
  </View>
);
