import type { ReactNode } from 'react';

export type SpinningProps = {
  /** "rotate" turns the whole arc, "resize" changes its length. */
  motion: 'rotate' | 'resize';
  size: number;
  marginTop?: number;
  children: ReactNode;
};
