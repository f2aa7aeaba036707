import { memo, useEffect, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { useErrorAria } from '@/components/inputs/useErrorAria';
import { EMPTY_VALUES } from '@/core/values';

import { FieldHeadings } from './engine/FieldHeadings';
import { FieldLabel, requiredText } from './engine/FieldLabel';
import { raisedStyle, useRaiseParentView } from './grid/RaisableView';
import { getRenderItem } from './itemTypes';
import type { FieldProps, ItemProps, PositionRef, SetValue } from './types';
import { evaluateOptionalProperty, isInvalid } from './validateItem';

export type FormFieldProps = FieldProps & {
  /** Shows the value as read-only text. */
  previewMode?: boolean;
  fieldStyle?: StyleProp<ViewStyle>;
  /** A ref to the view of the whole item, to scroll to it. */
  positionRef?: PositionRef;
};

/** The label, the error message and the field of one form item. Can also be used outside a form. */
export const FormField = memo(function FormField(formFieldProps: FormFieldProps) {
  const { previewMode, fieldStyle, positionRef, ...fieldProps } = formFieldProps;
  const { item, formData = EMPTY_VALUES.object, sharedData, setValue = ignoreValue } = fieldProps;
  const [isFocused, setIsFocused] = useState(false);
  const [raiseRequest, setRaiseRequest] = useState<{ isRaised: boolean; onDone?: () => void }>();
  // Call `onDone` after the field has rendered with its new `zIndex`.
  useEffect(() => {
    raiseRequest?.onDone?.();
  }, [raiseRequest]);
  const isRaised = raiseRequest?.isRaised ?? false;
  useRaiseParentView(isRaised);

  const isPreview = Boolean(item.type === 'preview' || previewMode || item.isPreview);
  const hasError = isInvalid(item) && !isPreview;
  const errorMessage = hasError ? item.validatorErrorMessage || requiredText : undefined;
  const hasHeadings = (item.useHeadingsLabel || item.useBothLabel) && Boolean(item.title || item.subtitle);
  const hasLabel = !item.useHeadingsLabel && item.showLabelArea !== false;
  const canHeadingsShowError = hasHeadings && !item.disableHeaderErrorMessage;
  const canShowError = hasLabel || canHeadingsShowError;
  const { field: fieldAriaProps, error: messageAriaProps } = useErrorAria(canShowError ? errorMessage : undefined);

  const itemProps: ItemProps = {
    // Defaults for a field outside a form. Inside a form, `fieldProps` replaces these two functions.
    getFormData: () => formData,
    sourceRequest: () => '',
    ...fieldProps,
    formData,
    sharedData,
    setValue: isPreview ? ignoreValue : setValue,
    isPreview,
    isNotOptional: !evaluateOptionalProperty(item, formData, sharedData),
    isFocused,
    onFocus: () => setIsFocused(true),
    onBlur: () => setIsFocused(false),
    increaseZIndex: (shouldRaise, onDone) => setRaiseRequest({ isRaised: shouldRaise, onDone }),
    errorAriaProps: fieldAriaProps,
  };
  const Field = getRenderItem(item, isPreview);

  return (
    <View
      ref={positionRef}
      collapsable={false}
      aria-disabled={item.disabled}
      style={[item.disabled && styles.disabled, item.fieldStyle ?? fieldStyle, isRaised && raisedStyle]}
    >
      {hasHeadings && (
        <FieldHeadings
          itemProps={itemProps}
          errorMessage={errorMessage}
          errorProps={hasLabel ? undefined : messageAriaProps}
        />
      )}
      {hasLabel && <FieldLabel itemProps={itemProps} errorMessage={errorMessage} errorProps={messageAriaProps} />}
      {/* If the form switches to the items of another patient, the new key remounts the field. Otherwise, the field
          would keep the text that was typed for the previous patient. */}
      <Field key={itemProps.targetData} {...itemProps} />
    </View>
  );
});

const ignoreValue: SetValue = () => () => {};

const styles = StyleSheet.create({ disabled: { opacity: 0.3 } });
