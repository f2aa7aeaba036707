import { createContext, useMemo, useState } from 'react';
import { View, type ViewProps } from 'react-native';

import { calculateHorizontalTileWidth, calculateMaxColumns } from '@/components/layout/tileWidths';

export type TileDimensions = {
  /** Of a row that scrolls sideways. */
  tileCount: number;
  tileWidth: number;
  /** Of a grid. */
  maxColumns: number;
  columnTileWidth: number;
};

/** The sizes of tiles in the present layout; nothing until it is known. */
export const TileDimensionsContext = createContext<TileDimensions | undefined>(undefined);

/** The free room at the sides: a row runs off the right edge, a grid doesn't. */
const inset = 20;

function tilesFor(width: number): TileDimensions {
  const { tileCount, tileWidth } = calculateHorizontalTileWidth(width - inset);
  return { tileCount, tileWidth, ...calculateMaxColumns(width - 2 * inset) };
}

export function TileDimensionsProvider({ children, ...rest }: ViewProps) {
  const [width, setWidth] = useState<number>();
  const dimensions = useMemo(() => (width ? tilesFor(width) : undefined), [width]);
  return (
    <View {...rest} style={{ flex: 1 }} onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}>
      <TileDimensionsContext value={dimensions}>{children}</TileDimensionsContext>
    </View>
  );
}
