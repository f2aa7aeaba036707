import type { ComponentType, ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

/** An item id, or "__blank__" to leave a cell empty. */
export type LayoutItemID = string | null | undefined;

/**
 * The layout of a form's items: a list of rows. Each row is an item or a list of cells. Each cell is an item or, again,
 * a list of rows:
 *
 * - `['name', 'city']` shows the name above the city.
 * - `['name', ['street', 'city']]` shows the name above the street, and the city beside the street.
 * - `[['photo', ['name', 'city']]]` shows the name above the city, and both beside the photo.
 */
export type FormLayout = LayoutItemID | GridBlock | readonly FormLayout[];

/** The space between rows (`rowGap`) and between cells (`colGap`). `gap` is the default for both. */
export type Gaps = { gap?: number; rowGap?: number; colGap?: number };

export type Container = ComponentType<{ style?: StyleProp<ViewStyle>; children?: ReactNode }>;

export type GridSettings = Gaps & {
  renderRow?: Container;
  renderColumn?: Container;
  renderCell?: Container;
  renderItem?: (item: LayoutItemID) => ReactNode;
};

export type GridBlock = GridSettings & { data: string | readonly FormLayout[]; cellStyle?: StyleProp<ViewStyle> };

type LayoutObject = Omit<GridBlock, 'data'> & { data: LayoutItemID | readonly FormLayout[] };

export function toLayoutObject(layout: FormLayout): LayoutObject {
  const isGridBlock = layout && typeof layout === 'object' && 'data' in layout;
  return isGridBlock ? layout : { data: layout };
}

export const isLayoutList = (data: LayoutItemID | readonly FormLayout[]): data is readonly FormLayout[] =>
  Array.isArray(data);

export function getItemIDs(layout: FormLayout): string[] {
  const { data: idOrList } = toLayoutObject(layout);
  if (isLayoutList(idOrList)) return idOrList.flatMap(getItemIDs);
  return idOrList ? [idOrList] : [];
}
