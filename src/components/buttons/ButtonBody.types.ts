import type { ReactNode } from 'react';
import type { Insets } from 'react-native';

export type ButtonBodyProps = {
  /** How far over its edges the touchable takes presses. */
  slop?: Insets | number | null;
  children?: ReactNode;
};
