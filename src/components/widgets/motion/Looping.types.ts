import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

/** How it looks at a point of the round, from 0 to 1. */
type Frame = { offset: number; scale: number; opacity: number; x?: number; zIndex?: number };

export type LoopingProps = {
  /** A new list starts the motion anew. */
  frames: Frame[];
  duration: number;
  delay?: number;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
};
