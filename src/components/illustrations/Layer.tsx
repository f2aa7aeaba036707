import type { ReactNode } from 'react';
import { View } from 'react-native';

const share = (units: number) => `${(units / 120) * 100}%` as const;

/** A square within an illustration, measured in a box of 120. */
export const Layer = ({ x, y, side, children }: { x: number; y: number; side: number; children: ReactNode }) => (
  <View style={{ position: 'absolute', left: share(x), top: share(y), width: share(side), height: share(side) }}>
    {children}
  </View>
);
