import type { ReactNode } from 'react';

export type SpinningProps = {
  /** "whole" rotates the whole `MaterialIndicator`. "halfRing" changes the length of its visible arc. */
  indicatorPart: 'whole' | 'halfRing';
  size: number;
  marginTop?: number;
  children: ReactNode;
};
