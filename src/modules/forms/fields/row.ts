import type { ReactNode } from 'react';

import type { ListSelectionProps } from '@/components/inputs/ListSelection';

import type { Drawn, FormDefined, ItemFunction, ItemProps } from '../types';
import { placeholderOf } from './words';

/** How an item looks that is drawn as a row to press. */
export type RowLook = Pick<ListSelectionProps, 'titleTextProps' | 'subtitleTextProps' | 'actionTitle'> & {
  placeholder?: Drawn<string>;
  /** Here the row's second line, worked out from the item. */
  subtitle?: ItemFunction<[item: FormDefined], ReactNode>;
  textContent?: ItemFunction<[props: ItemProps], ReactNode>;
};

/** What all items that are drawn as a row pass to it. */
export function rowOf(props: ItemProps<FormDefined>): ListSelectionProps {
  const item: RowLook & { value?: unknown } = props.item;
  const { value, titleTextProps, subtitleTextProps } = item;
  return {
    value: value && (typeof value === 'string' || typeof value === 'object') ? value : undefined,
    placeHolder: placeholderOf(props) || 'Select',
    subtitle: typeof item.subtitle === 'function' ? item.subtitle(props.item) : undefined,
    textContent: item.textContent?.(props),
    errorTie: props.errorTie,
    titleTextProps,
    subtitleTextProps,
  };
}
