import { Text } from '@/components/text/StyledText';

import type { FieldProps, ItemType } from '../types';

/** What an item holds, to be read only. */
function FormRenderItem__Preview(props: FieldProps) {
  const { component: Component, value } = props.item;
  if (Component) return <Component {...props} />;
  const shown = typeof value === 'function' ? value(props) : value;
  return <Text xClass="Body1">{typeof shown === 'boolean' ? null : shown}</Text>;
}

export const preview: ItemType = { Field: FormRenderItem__Preview, validator: () => ({ valid: true }) };
