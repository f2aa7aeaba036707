import type { ReactNode } from 'react';

export type SpinningProps = {
  /** The part of `MaterialIndicator` that rotates. The angle of the half ring determines the length of the arc. */
  rotatingPart: 'indicator' | 'halfRing';
  size: number;
  marginTop?: number;
  children: ReactNode;
};
