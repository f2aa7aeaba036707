import { Text } from '@/components/text/StyledText';

import type { Option } from '../choices/option';
import { resolveSetting } from '../fields/itemTexts';
import type { ItemBase, ItemProps, ItemType, Resolvable } from '../types';

type PreviewValue = string | number | readonly Option[] | null | undefined;

/** `value` can also be a function that calculates the text from other items. */
export type PreviewItem = ItemBase<Resolvable<PreviewValue>> & { type: 'preview' };

/** Renders items of the type "preview", and the read-only values of most other items. */
function FormRenderItem__Preview(props: ItemProps) {
  const { component: Component, value } = props.item;
  if (Component) return <Component {...props} />;
  return <Text xClass="Body1">{formatValue(resolveSetting(value, props))}</Text>;
}

function formatValue(value: unknown): string {
  if (Array.isArray(value)) return value.map(formatValue).filter(Boolean).join(', ');
  if (value && typeof value === 'object') {
    const option = value as Option;
    return formatValue(option.label ?? option.value);
  }
  return typeof value === 'string' || typeof value === 'number' ? String(value) : '';
}

export const preview: ItemType<PreviewItem> = { Field: FormRenderItem__Preview, validator: () => ({ valid: true }) };
