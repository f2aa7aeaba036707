import type { ComponentType, ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

/** In a form: an item's id, "__blank__" or nothing. */
export type LayoutItem = string | null | undefined;

/** At the top a list holds rows, within a row it holds cells, within a cell rows again. */
export type FormLayout = LayoutItem | GridBlock | readonly FormLayout[];

export type Gaps = { gap?: number; rowGap?: number; colGap?: number };

export type Container = ComponentType<{ style?: StyleProp<ViewStyle>; children?: ReactNode }>;

export type GridSettings = Gaps & {
  renderRow?: Container;
  renderColumn?: Container;
  renderCell?: Container;
  renderItem?: (leaf: LayoutItem) => ReactNode;
};

/** A part of an order with settings of its own. */
export type GridBlock = GridSettings & { data: string | readonly FormLayout[]; cellStyle?: StyleProp<ViewStyle> };

/** An entry as what it stands for and its settings, whichever way it was written. */
export function unpack(entry: FormLayout): Omit<GridBlock, 'data'> & { data: LayoutItem | readonly FormLayout[] } {
  return entry && typeof entry === 'object' && 'data' in entry ? entry : { data: entry };
}

export const isList = (data: LayoutItem | readonly FormLayout[]): data is readonly FormLayout[] => Array.isArray(data);

/** All leaves in the order in which they are drawn. */
export function leavesOf(order: FormLayout): string[] {
  const { data } = unpack(order);
  if (isList(data)) return data.flatMap(leavesOf);
  return data ? [data] : [];
}
