import { createContext, useMemo, useState } from 'react';
import { View, type ViewProps } from 'react-native';

import { calculateHorizontalTileWidth, calculateMaxColumns } from '@/components/layout/tileWidths';

export type TileDimensions = {
  /** For a row that scrolls horizontally: the number of tiles that are at least partly visible. */
  tileCount: number;
  tileWidth: number;
  /** For a grid: the number of columns. */
  maxColumns: number;
  columnTileWidth: number;
};

/** The sizes of tiles for the available width. Undefined until the width has been measured. */
export const TileDimensionsContext = createContext<TileDimensions | undefined>(undefined);

/** The margin beside the tiles. A grid has this margin on both sides, a row only on the left. */
const sideMargin = 20;

function calculateTileDimensions(width: number): TileDimensions {
  const { tileCount, tileWidth } = calculateHorizontalTileWidth(width - sideMargin);
  return { tileCount, tileWidth, ...calculateMaxColumns(width - 2 * sideMargin) };
}

export function TileDimensionsProvider({ children, ...viewProps }: ViewProps) {
  const [width, setWidth] = useState<number>();
  const dimensions = useMemo(() => (width ? calculateTileDimensions(width) : undefined), [width]);
  return (
    <View {...viewProps} style={{ flex: 1 }} onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}>
      <TileDimensionsContext value={dimensions}>{children}</TileDimensionsContext>
    </View>
  );
}
