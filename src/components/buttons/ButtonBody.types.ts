import type { ReactNode } from 'react';
import type { Insets } from 'react-native';

export type ButtonBodyProps = {
  /** How far the pressable area extends beyond the edges of the touchable. */
  hitSlop?: Insets | number | null;
  children?: ReactNode;
};
