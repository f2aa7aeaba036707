import type { ReactNode } from 'react';

import type { ListSelectionProps } from '@/components/inputs/ListSelection';

import type { AnyValue, ItemFunction, ItemProps, Resolvable } from '../types';
import { getPlaceholder } from './itemTexts';

/** Settings for items that look like a row of a list, and open another screen or a modal when pressed. */
export type RowSettings = Pick<ListSelectionProps, 'titleTextProps' | 'subtitleTextProps' | 'actionTitle'> & {
  placeholder?: Resolvable<string>;
  /** Returns the second line of the row. */
  subtitle?: ItemFunction<[item: AnyValue], ReactNode>;
  /** Returns the content that replaces the title and the subtitle. */
  textContent?: ItemFunction<[props: ItemProps], ReactNode>;
};

export function getRowProps(props: ItemProps<AnyValue>): ListSelectionProps {
  const item: RowSettings & { value?: unknown } = props.item;
  const { value, titleTextProps, subtitleTextProps } = item;
  const isFilledText = typeof value === 'string' && value !== '';
  const isObject = typeof value === 'object' && value !== null;
  return {
    // `ListSelection` shows the link "Change" beside any value, so only pass a filled text or an object.
    value: isFilledText || isObject ? value : undefined,
    placeHolder: getPlaceholder(props) || 'Select',
    // If `subtitle` isn't a function, the heading above the row shows it. Then don't repeat it in the row.
    subtitle: typeof item.subtitle === 'function' ? item.subtitle(item) : undefined,
    textContent: item.textContent?.(props),
    errorAriaProps: props.errorAriaProps,
    titleTextProps,
    subtitleTextProps,
  };
}
