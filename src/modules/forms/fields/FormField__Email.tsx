/*
 * Edits an email address in two stages: typed text shows at once, while the trimmed address
 * reaches the form through a delayed write. The end of editing or a submit flushes that write, and
 * a change by the form itself cancels it. An initial address without a validator message is
 * written back once, unchanged.
 */
import { useEffect, useEffectEvent } from 'react';

import { TextField } from '@/components/inputs/TextField';

import { useWriteBeforeSubmit } from '../engine/writeTextFunctions';
import type { EmailItem } from '../items/email';
import type { FieldProps } from '../types';
import { getAccessibleName, getPlaceholder } from './itemTexts';
import { useDebouncedWrite } from './useDebouncedWrite';
import { useTypedText } from './useTypedText';

export function FormField__Email(props: FieldProps<EmailItem>) {
  const { item, setValue: createSetter, targetData, isFocused, onFocus, onBlur } = props;
  const { id, value, disabled, valid, fieldProps, validatorErrorMessage } = item;
  const setItem = createSetter?.(targetData, id);
  const { text, setText, writeToForm, externalChangeCount } = useTypedText(value, setItem);
  const debouncedWrite = useDebouncedWrite();

  const cancelWrite = useEffectEvent(debouncedWrite.cancel);
  // If the form itself changes the address, cancel the scheduled write, which would replace the new address.
  useEffect(() => cancelWrite(), [externalChangeCount]);

  const handleChangeText = (typedText: string) => {
    setText(typedText);
    // Trims only the form's copy. Trimming the shown text would remove a space while the patient
    // types.
    debouncedWrite.schedule(() => writeToForm(typedText.trim()));
  };
  // Without this, a submit during the delay could miss the last typed characters.
  useWriteBeforeSubmit(debouncedWrite.flush);

  const validateInitialValue = useEffectEvent(() => {
    // The validator also sets `validatorErrorMessage` for a valid address. The form then doesn't show the message.
    const wasValidated = Boolean(validatorErrorMessage);
    // Writing the same value back makes the form validate an address that was filled in
    // beforehand.
    if (value && !wasValidated) setItem?.(value);
  });
  useEffect(() => validateInitialValue(), []);

  return (
    <TextField
      aria-label={getAccessibleName(props)}
      {...props.errorAriaProps}
      placeholder={getPlaceholder(props)}
      value={text}
      disabled={disabled}
      valid={valid}
      isFocused={isFocused}
      onChangeText={handleChangeText}
      onEndEditing={debouncedWrite.flush}
      onFocus={onFocus}
      onBlur={onBlur}
      keyboardType="email-address"
      inputMode="email"
      autoComplete="email"
      autoCorrect={false}
      {...fieldProps}
      autoCapitalize="none"
    />
  );
}
