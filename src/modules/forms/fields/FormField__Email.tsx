import { useEffect, useEffectEvent } from 'react';

import { TextField } from '@/components/inputs/TextField';

import { useFlushOnSubmit } from '../engine/pendingWrites';
import type { EmailItem } from '../items/email';
import type { FieldProps } from '../types';
import { useLateWrite } from './useLateWrite';
import { useTypedText } from './useTypedText';
import { nameOf, placeholderOf } from './words';

/** An e-mail address, checked when somebody stops typing. */
export function FormField__Email(props: FieldProps<EmailItem>) {
  const { item, setValue, targetData, isFocused, onFocus, onBlur } = props;
  const { id, value, disabled, valid, fieldProps, validatorErrorMessage } = item;
  const { text, setText, setWritten, changes } = useTypedText(value);
  const { writeSoon, writeNow, drop } = useLateWrite();

  const dropObsolete = useEffectEvent(drop);
  // A text from outside makes void what waits to be written.
  useEffect(() => dropObsolete(), [changes]);

  const type = (typed: string) => {
    setText(typed);
    writeSoon(() => {
      setWritten(typed.trim());
      setValue?.(targetData, id)(typed.trim());
    });
  };
  useFlushOnSubmit(writeNow);

  const checkFirstText = useEffectEvent(() => {
    if (value && !validatorErrorMessage) setValue?.(targetData, id)(value);
  });
  useEffect(() => checkFirstText(), []);

  return (
    <TextField
      aria-label={nameOf(props)}
      {...props.errorTie}
      placeholder={placeholderOf(props)}
      value={text}
      disabled={disabled}
      valid={valid}
      isFocused={isFocused}
      onChangeText={type}
      onEndEditing={writeNow}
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
