import { useRef } from 'react';

import { TextField, type TextFieldRef } from '@/components/inputs/TextField';
import { logPress } from '@/core/logging/logging';

import { nameOf, placeholderOf } from '../fields/words';
import type { PhoneNumberItem } from '../items/phoneNumber';
import type { FieldProps } from '../types';
import { ClearButton } from './ClearButton';
import { countryBefore } from './CountryPickerBottomSheet';
import { usePhoneNumber } from './usePhoneNumber';

export type PhoneNumberFieldProps = FieldProps<PhoneNumberItem> & {
  showClearButton?: boolean;
  /** Enter was pressed; what was typed has been given by then. */
  onSubmit?: () => void;
  /** Under which names touches of the text and of the country are counted. */
  analyticsIDObj?: { input?: string; country?: string };
};

/**
 * A mobile number with its country. In a form or alone on a screen, it gives
 * `setValue(targetData, id)(formattedNumber, result)`: the number as "+639171234567", or an empty text with
 * `result.validatorErrorMessage` while it isn't one.
 */
export function FormField__PhoneNumber(props: PhoneNumberFieldProps) {
  const { item, isFocused, onFocus, onBlur, showClearButton, onSubmit, analyticsIDObj } = props;
  const { number, countryCode, code, valid, type, chooseCountry, clear, finishTyping } = usePhoneNumber(props);
  const field = useRef<TextFieldRef>(null);

  return (
    <TextField
      ref={field}
      aria-label={nameOf(props) || 'Mobile Number'}
      {...props.errorTie}
      placeholder={placeholderOf(props) ?? ' '}
      autoFocus={item.autoFocus}
      autoComplete="tel"
      textContentType="telephoneNumber"
      disabled={item.disabled}
      onSubmitEditing={() => {
        finishTyping();
        onSubmit?.();
      }}
      {...item.textInputProps}
      value={number}
      valid={valid}
      isFocused={isFocused}
      analyticsID={analyticsIDObj?.input}
      keyboardType="phone-pad"
      inputMode="tel"
      textStyle={{ maxHeight: 40 }}
      onChangeText={type}
      onEndEditing={finishTyping}
      onFocus={onFocus}
      onBlur={onBlur}
      lead={countryBefore({
        number,
        countryCode,
        callingCode: code,
        singleCode: item.singleCode,
        disabled: item.disabled,
        onSelectCountry: chooseCountry,
        onOpen: () => logPress(analyticsIDObj?.country),
      })}
      tail={
        showClearButton &&
        number !== '' && (
          <ClearButton
            onPress={() => {
              clear();
              field.current?.onPress();
            }}
          />
        )
      }
    />
  );
}
