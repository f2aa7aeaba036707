import { createContext } from 'react';
import { View, type ViewProps } from 'react-native';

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

export const TileDimensionsProvider = (props: ViewProps) => <View {...props} style={{ flex: 1 }} />;
