import type { ReactNode } from 'react';

export type TurningProps = {
  /** The whole arc's turn, or the comb that opens and closes it. */
  motion: 'turn' | 'comb';
  size: number;
  /** How far the layer lies above its parent's top edge. */
  raisedBy?: number;
  children: ReactNode;
};
