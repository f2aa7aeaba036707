import { useState } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';

import { FieldLabel } from './FieldLabel';
import { getRenderItem } from './itemTypes';
import type { FieldProps, SetValue } from './types';
import { evaluateOptionalProperty } from './validateItem';

export type FormFieldProps = Omit<FieldProps, 'isFocused' | 'onFocus' | 'onBlur'> & {
  /** Shows what the item holds, and lets nobody change it. */
  previewMode?: boolean;
  fieldStyle?: StyleProp<ViewStyle>;
};

/** One item of a form: its label, with what is wrong with it, over its field. */
export function FormField({ previewMode = false, fieldStyle, setValue, ...field }: FormFieldProps) {
  const { item, formData, sharedData } = field;
  const [isFocused, setIsFocused] = useState(false);
  const isPreview = item.type === 'preview' || previewMode || Boolean(item.isPreview);
  const isRequired = !evaluateOptionalProperty(item, formData, sharedData);
  const isInvalid = item.valid != null && !item.valid;
  const hasLabel = item.showLabelArea !== false && (Boolean(item.label) || isInvalid || isRequired);
  const Field = getRenderItem(item, isPreview);

  return (
    <View style={[item.disabled && { opacity: 0.3 }, item.fieldStyle ?? fieldStyle]}>
      {hasLabel && (
        <FieldLabel
          item={item}
          isPreview={isPreview}
          isRequired={isRequired}
          isInvalid={isInvalid}
          isFocused={isFocused}
        />
      )}
      <Field
        // What is being typed belongs to the form in which it was begun.
        key={field.targetData}
        {...field}
        setValue={isPreview ? writeNothing : setValue}
        isFocused={isFocused}
        onFocus={() => setIsFocused(true)}
        onBlur={() => setIsFocused(false)}
      />
    </View>
  );
}

const writeNothing: SetValue = () => () => {};
