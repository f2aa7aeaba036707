import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

type Frame = {
  /** Position of the frame in the animation: 0 is the start, 1 is the end. */
  offset: number;
  scale: number;
  opacity: number;
  /** Horizontal offset in points. */
  x?: number;
  zIndex?: number;
};

export type LoopingProps = {
  /** Pass the same array in each render. On the web, a new array restarts the animation. */
  frames: Frame[];
  duration: number;
  delay?: number;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
};
