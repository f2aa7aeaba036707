import { useContext, useEffect, useEffectEvent, useRef, useState } from 'react';

import { TextField, type TextFieldProps, type TextFieldRef } from '@/components/inputs/TextField';
import { useBlurOnKeyboardHide } from '@/core/hooks/useBlurOnKeyboardHide';
import { useTimer } from '@/core/hooks/useTimer';

import { useFormField } from './contexts';
import { FrameContext } from './FormField';
import type { ValidityHandler } from './types';

type Props = Omit<TextFieldProps, 'value' | 'onChangeText' | 'ref' | 'valid'> & {
  fieldName?: string;
  /** Has the last word on an empty text. */
  validityHandler?: ValidityHandler;
};

/** A text. Once it is drawn, it shows what is typed into it and not what others write. */
export function FieldText({ fieldName, validityHandler, ...input }: Props) {
  const { field, setField } = useFormField(fieldName);
  const { title, errorTie } = useContext(FrameContext);
  const [text, setText] = useState(() => String(field?.value ?? ''));
  const timer = useTimer();
  const ref = useRef<TextFieldRef>(null);
  useBlurOnKeyboardHide(ref);

  const check = (typed: string) =>
    setField((held) => {
      const mayBeEmpty = held?.required === false;
      return { valid: Boolean(typed.trim()) || (validityHandler ? validityHandler(mayBeEmpty).valid : mayBeEmpty) };
    });
  const checkHeld = useEffectEvent(() => {
    // Also a text that was emptied just before its page closed.
    if (field?.value || field?.valid === null) check(String(field.value ?? ''));
  });
  // `setField` changes with the field's name.
  useEffect(() => checkHeld(), [setField]);

  const type = (value: string) => {
    setText(value);
    setField({ value, valid: null });
    timer.start(100, () => check(value));
  };
  return (
    <TextField
      aria-label={title ?? input.placeholder}
      {...errorTie}
      {...input}
      ref={ref}
      valid={field?.valid}
      value={text}
      onChangeText={type}
    />
  );
}
