import type { ReactNode } from 'react';

export type SpinningProps = {
  /** The part of `MaterialIndicator` that rotates. */
  indicatorPart: 'wholeIndicator' | 'halfRing';
  size: number;
  marginTop?: number;
  children: ReactNode;
};
