import { useContext, useEffect, useEffectEvent, useRef, useState } from 'react';

import { TextField, type TextFieldProps, type TextFieldRef } from '@/components/inputs/TextField';
import { useBlurOnKeyboardHide } from '@/core/hooks/useBlurOnKeyboardHide';
import { useTimer } from '@/core/hooks/useTimer';

import { useFormField } from './contexts';
import { FieldLabelContext } from './FormField';
import type { ValidityHandler } from './types';

type Props = Omit<TextFieldProps, 'value' | 'onChangeText' | 'ref' | 'valid'> & {
  fieldName?: string;
  /** Only called for an empty text, to decide whether it is valid. Any other text is valid. */
  validityHandler?: ValidityHandler;
};

const VALIDATION_DELAY_MS = 100;

/**
 * Only the first render takes the text from the field's value. If other code changes the value later, the text stays.
 */
export function FieldText({ fieldName, validityHandler, ...inputProps }: Props) {
  const { field, setField } = useFormField(fieldName);
  const { title, errorAriaProps } = useContext(FieldLabelContext);
  const [text, setText] = useState(() => String(field?.value ?? ''));
  const validationTimer = useTimer();
  const inputRef = useRef<TextFieldRef>(null);
  useBlurOnKeyboardHide(inputRef);

  const validate = (typedText: string) =>
    setField((currentField) => {
      if (typedText.trim()) return { valid: true };
      const isOptional = currentField?.required === false;
      return { valid: validityHandler ? validityHandler(isOptional).valid : isOptional };
    });
  const validateCurrentValue = useEffectEvent(() => {
    // `valid` is still null if the patient left the page before the validation.
    const isValidationPending = field?.valid === null;
    if (field?.value || isValidationPending) validate(String(field.value ?? ''));
  });
  // `setField` changes if the component gets another `fieldName`. Then validate the value of the new field.
  useEffect(() => validateCurrentValue(), [setField]);

  const handleChangeText = (typedText: string) => {
    setText(typedText);
    setField({ value: typedText, valid: null });
    validationTimer.start(VALIDATION_DELAY_MS, () => validate(typedText));
  };
  return (
    <TextField
      aria-label={title ?? inputProps.placeholder}
      {...errorAriaProps}
      {...inputProps}
      ref={inputRef}
      valid={field?.valid}
      value={text}
      onChangeText={handleChangeText}
    />
  );
}
