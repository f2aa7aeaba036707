import type { ReactNode } from 'react';

export type SpinningProps = {
  /** "wholeIndicator" rotates the whole `MaterialIndicator`. "halfRing" changes the length of its visible arc. */
  indicatorPart: 'wholeIndicator' | 'halfRing';
  size: number;
  marginTop?: number;
  children: ReactNode;
};
