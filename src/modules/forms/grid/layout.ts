import type { ComponentType, ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

/** The id of a form item, "__blank__" for an empty cell, or nothing. */
export type LayoutItem = string | null | undefined;

/**
 * The layout of a form's items: a list of rows. A row is an item or a list of cells. A cell is an item or another list
 * of rows. For example, `['name', ['street', 'city']]` shows the name above the street, and the city beside the street.
 */
export type FormLayout = LayoutItem | GridBlock | readonly FormLayout[];

/** The space between rows (`rowGap`) and between cells (`colGap`). `gap` is the default for both. */
export type Gaps = { gap?: number; rowGap?: number; colGap?: number };

export type Container = ComponentType<{ style?: StyleProp<ViewStyle>; children?: ReactNode }>;

export type GridSettings = Gaps & {
  renderRow?: Container;
  renderColumn?: Container;
  renderCell?: Container;
  renderItem?: (item: LayoutItem) => ReactNode;
};

/** A part of a layout that has its own settings. */
export type GridBlock = GridSettings & { data: string | readonly FormLayout[]; cellStyle?: StyleProp<ViewStyle> };

type NormalizedBlock = Omit<GridBlock, 'data'> & { data: LayoutItem | readonly FormLayout[] };

/** Converts a part of a layout to an object with `data`. */
export function toGridBlock(layout: FormLayout): NormalizedBlock {
  const isGridBlock = layout && typeof layout === 'object' && 'data' in layout;
  return isGridBlock ? layout : { data: layout };
}

export const isLayoutList = (data: LayoutItem | readonly FormLayout[]): data is readonly FormLayout[] =>
  Array.isArray(data);

export function getLayoutIDs(layout: FormLayout): string[] {
  const { data: idOrList } = toGridBlock(layout);
  if (isLayoutList(idOrList)) return idOrList.flatMap(getLayoutIDs);
  return idOrList ? [idOrList] : [];
}
