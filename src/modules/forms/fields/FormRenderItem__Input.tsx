import { Field } from '@/components/inputs/Field';
import { Theme } from '@/components/theme/Theme';

import type { InputItem } from '../items/input';
import type { FieldProps } from '../types';
import { getAccessibleName } from './itemTexts';

export function FormRenderItem__Input(props: FieldProps<InputItem>) {
  const { item, setValue: createSetter, targetData = '' } = props;
  const { id, value, placeholder, autoTrim, disabled, fieldProps } = item;
  const setItemValue = createSetter?.(targetData, id);
  // `Field` doesn't accept these two props of `TextField`.
  const { ref: _ref, onEndEditing: _onEndEditing, ...supportedProps } = fieldProps ?? {};
  return (
    <Field
      type="input"
      aria-label={getAccessibleName(props)}
      {...props.errorAriaProps}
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
      onChangeText={(text) => setItemValue?.(autoTrim ? text.trim() : text)}
      {...supportedProps}
    />
  );
}
