import { Text } from '@/components/text/StyledText';

import type { Option } from '../choices/option';
import { drawn } from '../fields/words';
import type { Drawn, FormDefined, ItemBase, ItemProps, ItemType } from '../types';

export type PreviewItem = ItemBase<Drawn<string | number | readonly Option[] | null | undefined>> & { type: 'preview' };

/** What an item holds, to be read only. */
function FormRenderItem__Preview(props: ItemProps) {
  const { component: Component, value } = props.item;
  if (Component) return <Component {...props} />;
  return <Text xClass="Body1">{inWords(drawn(value, props))}</Text>;
}

function inWords(value: FormDefined): string {
  if (Array.isArray(value)) return value.map(inWords).filter(Boolean).join(', ');
  if (value && typeof value === 'object') return inWords(value.label ?? value.value);
  return typeof value === 'string' || typeof value === 'number' ? String(value) : '';
}

export const preview: ItemType<PreviewItem> = { Field: FormRenderItem__Preview, validator: () => ({ valid: true }) };
