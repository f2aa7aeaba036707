import { type RefObject, useEffect, useEffectEvent, useRef } from 'react';

import { TextField, type TextFieldRef } from '@/components/inputs/TextField';
import { useBlurOnKeyboardHide } from '@/core/hooks/useBlurOnKeyboardHide';
import { collapseSpaces } from '@/core/text';

import { useFlushOnSubmit } from '../engine/pendingWrites';
import type { TextItem } from '../items/text';
import type { FieldProps } from '../types';
import { useTypedText } from './useTypedText';
import { nameOf, placeholderOf } from './words';

/** A text that reaches the form when the field is left. */
export function FormField__Text(props: FieldProps<TextItem>) {
  const { item, setValue, targetData, isFocused, onFocus, onBlur } = props;
  const { id, value, disabled, valid, fieldProps, autoTrim, allowImmediateSync } = item;
  const { text, setText, setWritten } = useTypedText(value);
  const field = useRef<TextFieldRef>(null);

  const write = (typed: string) => {
    const next = autoTrim ? collapseSpaces(typed) : typed;
    setText(next);
    setWritten(next);
    setValue?.(targetData, id)(next);
  };
  useFlushOnSubmit(() => {
    if (text !== (value ?? '')) write(text);
  });

  const checkFirstText = useEffectEvent(() => {
    if (text) write(text);
  });
  useEffect(() => checkFirstText(), []);
  useBlurOnKeyboardHide(field);
  useFocusWhenEnabled(field, disabled, fieldProps?.autoFocus);

  return (
    <TextField
      aria-label={nameOf(props)}
      {...props.errorTie}
      placeholder={placeholderOf(props)}
      {...fieldProps}
      ref={field}
      value={text}
      autoFocus={fieldProps?.autoFocus && !disabled}
      disabled={disabled}
      valid={valid == null || valid === true}
      isFocused={isFocused}
      textStyle={[fieldProps?.multiline && { minHeight: 52, textAlignVertical: 'top' }, fieldProps?.textStyle]}
      onChangeText={(typed) => (allowImmediateSync ? write(typed) : setText(typed))}
      onEndEditing={write}
      onFocus={(event) => {
        onFocus?.();
        fieldProps?.onFocus?.(event);
      }}
      onBlur={(event) => {
        onBlur?.();
        fieldProps?.onBlur?.(event);
      }}
    />
  );
}

function useFocusWhenEnabled(
  field: RefObject<TextFieldRef | null>,
  disabled: boolean | undefined,
  autoFocus: boolean | undefined,
) {
  const wasDisabled = useRef(disabled);
  useEffect(() => {
    if (wasDisabled.current && !disabled && autoFocus) field.current?.onPress();
    wasDisabled.current = disabled;
  }, [field, disabled, autoFocus]);
}
