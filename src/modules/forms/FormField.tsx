import { memo, useEffect, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { useErrorAria } from '@/components/inputs/useErrorAria';
import { EMPTY_VALUES } from '@/core/values';

import { FieldHeadings } from './engine/FieldHeadings';
import { FieldLabel, requiredText } from './engine/FieldLabel';
import { useLift } from './grid/Liftable';
import { getRenderItem } from './itemTypes';
import type { FieldProps, ItemProps, PositionRef, SetValue } from './types';
import { evaluateOptionalProperty, isInvalid } from './validateItem';

export type FormFieldProps = FieldProps & {
  /** Shows what the item holds, and lets nobody change it. */
  previewMode?: boolean;
  fieldStyle?: StyleProp<ViewStyle>;
  positionRef?: PositionRef;
};

/** One item of a form: its label, with what is wrong with it, over its field. */
export const FormField = memo(function FormField({ previewMode, fieldStyle, positionRef, ...given }: FormFieldProps) {
  const { item, formData = EMPTY_VALUES.object, sharedData, setValue = writeNothing } = given;
  const [isFocused, setIsFocused] = useState(false);
  const [lift, setLift] = useState<{ isLifted: boolean; onDone?: () => void }>();
  useEffect(() => void lift?.onDone?.(), [lift]);
  const lifted = useLift(lift?.isLifted);

  const isPreview = Boolean(item.type === 'preview' || previewMode || item.isPreview);
  const error = isInvalid(item) && !isPreview ? item.validatorErrorMessage || requiredText : undefined;
  const hasHeadings = (item.useHeadingsLabel || item.useBothLabel) && Boolean(item.title || item.subtitle);
  const hasLabel = !item.useHeadingsLabel && item.showLabelArea !== false;
  const headingsTell = hasHeadings && !item.disableHeaderErrorMessage;
  const tie = useErrorAria(hasLabel || headingsTell ? error : undefined);

  const props: ItemProps = {
    getFormData: () => formData,
    sourceRequest: () => '',
    ...given,
    formData,
    sharedData,
    setValue: isPreview ? writeNothing : setValue,
    isPreview,
    isNotOptional: !evaluateOptionalProperty(item, formData, sharedData),
    isFocused,
    onFocus: () => setIsFocused(true),
    onBlur: () => setIsFocused(false),
    increaseZIndex: (isLifted, onDone) => setLift({ isLifted, onDone }),
    errorTie: tie.field,
  };
  const Field = getRenderItem(item, isPreview);

  return (
    <View
      ref={positionRef}
      collapsable={false}
      aria-disabled={item.disabled}
      style={[item.disabled && styles.disabled, item.fieldStyle ?? fieldStyle, lifted]}
    >
      {hasHeadings && <FieldHeadings field={props} error={error} errorProps={hasLabel ? undefined : tie.error} />}
      {hasLabel && <FieldLabel field={props} error={error} errorProps={tie.error} />}
      {/* What is being typed belongs to the form in which it was begun. */}
      <Field key={props.targetData} {...props} />
    </View>
  );
});

const writeNothing: SetValue = () => () => {};

const styles = StyleSheet.create({ disabled: { opacity: 0.3 } });
