import type { ReactNode } from 'react';

export type SpinningProps = {
  /** "indicator" rotates the whole `MaterialIndicator`. "halfRing" changes the length of its visible arc. */
  rotatingPart: 'indicator' | 'halfRing';
  size: number;
  marginTop?: number;
  children: ReactNode;
};
