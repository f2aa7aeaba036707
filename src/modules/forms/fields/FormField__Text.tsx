/*
 * Edits a text item through a local copy of the text. Depending on `allowImmediateSync`, each
 * change goes to the form at once, or the text stays local until editing ends or the form is
 * submitted. A text that exists on mount is written once so that the form validates it.
 */
import { type RefObject, useEffect, useEffectEvent, useRef } from 'react';

import { TextField, type TextFieldRef } from '@/components/inputs/TextField';
import { useBlurOnKeyboardHide } from '@/core/hooks/useBlurOnKeyboardHide';
import { collapseSpaces } from '@/core/text';

import { useWriteBeforeSubmit } from '../engine/writeTextFunctions';
import type { TextItem } from '../items/text';
import type { FieldProps } from '../types';
import { getAccessibleName, getPlaceholder } from './itemTexts';
import { useTypedText } from './useTypedText';

export function FormField__Text(props: FieldProps<TextItem>) {
  const { item, setValue: createSetter, targetData, isFocused, onFocus, onBlur } = props;
  const { id, value, disabled, valid, fieldProps, autoTrim, allowImmediateSync } = item;
  const setItem = createSetter?.(targetData, id);
  const { text, setText, writeToForm } = useTypedText(value, setItem);
  const inputRef = useRef<TextFieldRef>(null);

  const writeText = (typedText: string) => {
    const newText = autoTrim ? collapseSpaces(typedText) : typedText;
    // Shows the same text that the form gets, so both stay equal for the check before a submit.
    setText(newText);
    writeToForm(newText);
  };
  useWriteBeforeSubmit(() => {
    // A missing value counts as '', so an untouched empty field isn't written.
    const isWritten = text === (value ?? '');
    if (!isWritten) writeText(text);
  });

  const validateInitialText = useEffectEvent(() => {
    if (text) writeText(text);
  });
  useEffect(() => validateInitialText(), []);
  useBlurOnKeyboardHide(inputRef);
  useFocusWhenEnabled({ inputRef, disabled, autoFocus: fieldProps?.autoFocus });

  return (
    <TextField
      aria-label={getAccessibleName(props)}
      {...props.errorAriaProps}
      placeholder={getPlaceholder(props)}
      {...fieldProps}
      ref={inputRef}
      value={text}
      autoFocus={fieldProps?.autoFocus && !disabled}
      disabled={disabled}
      valid={valid == null || valid === true}
      isFocused={isFocused}
      textStyle={[fieldProps?.multiline && multilineStyle, fieldProps?.textStyle]}
      onChangeText={allowImmediateSync ? writeText : setText}
      onEndEditing={writeText}
      onFocus={(event) => {
        // These handlers replace those from the spread `fieldProps`, so the item's own handler
        // must be called here.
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

const multilineStyle = { minHeight: 52, textAlignVertical: 'top' } as const;

type FocusOptions = { inputRef: RefObject<TextFieldRef | null>; disabled?: boolean; autoFocus?: boolean };

function useFocusWhenEnabled({ inputRef, disabled, autoFocus }: FocusOptions) {
  const wasDisabledRef = useRef(disabled);
  useEffect(() => {
    // True only on the change from disabled to enabled. If the field is enabled on mount, the ref
    // holds false or undefined, and the input's `autoFocus` does the work.
    const isNowEnabled = wasDisabledRef.current && !disabled;
    const focusField = inputRef.current?.onPress;
    if (isNowEnabled && autoFocus) focusField?.();
    // Must come after the comparison, which needs the previous state.
    wasDisabledRef.current = disabled;
  }, [inputRef, disabled, autoFocus]);
}
