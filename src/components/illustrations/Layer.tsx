import type { ReactNode } from 'react';
import { View } from 'react-native';

/** Illustrations are designed on a square grid of this width and height. */
const GRID_SIZE = 120;

const toPercentage = (gridUnits: number) => `${(gridUnits / GRID_SIZE) * 100}%` as const;

type Props = { x: number; y: number; size: number; children: ReactNode };

/** A square part of an illustration. */
export const Layer = ({ x, y, size, children }: Props) => (
  <View
    style={{
      position: 'absolute',
      left: toPercentage(x),
      top: toPercentage(y),
      width: toPercentage(size),
      height: toPercentage(size),
    }}
  >
    {children}
  </View>
);
