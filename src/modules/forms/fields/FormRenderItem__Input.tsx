import { Field } from '@/components/inputs/Field';
import { Theme } from '@/components/theme/Theme';

import type { InputItem } from '../items/input';
import type { FieldProps } from '../types';
import { nameOf } from './words';

/** A text that reaches its holder with every key. */
export function FormRenderItem__Input(props: FieldProps<InputItem>) {
  const { item, setValue, targetData = '' } = props;
  const { id, value, placeholder, autoTrim, disabled, fieldProps } = item;
  // Its own types for what a text input takes, without what only a field with sides has.
  const { ref: _, onEndEditing: __, ...settings } = fieldProps ?? {};
  return (
    <Field
      type="input"
      aria-label={nameOf(props)}
      {...props.errorTie}
      fieldStyle={{ marginBottom: 0 }}
      style={{
        width: '100%',
        borderRadius: 10,
        minHeight: 40,
        borderWidth: 1,
        borderColor: Theme.Colors.brand.gray200,
      }}
      textStyle={{ textAlign: 'left' }}
      placeholder={typeof placeholder === 'string' ? placeholder : undefined}
      value={String(value ?? '')}
      editable={!disabled}
      onChangeText={(text) => setValue?.(targetData, id)(autoTrim ? text.trim() : text)}
      {...settings}
    />
  );
}
