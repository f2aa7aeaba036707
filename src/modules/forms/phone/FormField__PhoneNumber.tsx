import { useRef } from 'react';

import { TextField, type TextFieldRef } from '@/components/inputs/TextField';
import { logPress } from '@/core/logging/logging';

import { getAccessibleName, getPlaceholder } from '../fields/itemTexts';
import type { PhoneNumberItem } from '../items/phoneNumber';
import type { FieldProps } from '../types';
import { ClearButton } from './ClearButton';
import { renderCountryPicker } from './CountryPickerBottomSheet';
import { usePhoneNumber } from './usePhoneNumber';

export type PhoneNumberFieldProps = FieldProps<PhoneNumberItem> & {
  showClearButton?: boolean;
  /** Called after `setValue` when the patient presses Enter. */
  onSubmit?: () => void;
  analyticsIDObj?: { input?: string; country?: string };
};

/**
 * After each check of the number, the field calls `setValue(targetData, id)(formattedNumber, result)`. For an invalid
 * number, `formattedNumber` is empty, and `result.validatorErrorMessage` contains the error.
 */
export function FormField__PhoneNumber(props: PhoneNumberFieldProps) {
  const { item, isFocused, onFocus, onBlur, showClearButton, onSubmit, analyticsIDObj } = props;
  const phoneNumber = usePhoneNumber(props);
  const { number, countryCode, code, valid, changeNumber, selectCountry, clearNumber, checkNow } = phoneNumber;
  const inputRef = useRef<TextFieldRef>(null);

  const handleSubmit = () => {
    checkNow();
    onSubmit?.();
  };
  const handleClear = () => {
    clearNumber();
    inputRef.current?.onPress();
  };
  const countryPicker = renderCountryPicker({
    number,
    countryCode,
    callingCode: code,
    singleCode: item.singleCode,
    disabled: item.disabled,
    onSelectCountry: selectCountry,
    onOpen: () => logPress(analyticsIDObj?.country),
  });
  return (
    <TextField
      ref={inputRef}
      aria-label={getAccessibleName(props) || 'Mobile Number'}
      {...props.errorAriaProps}
      placeholder={getPlaceholder(props) ?? ' '}
      autoFocus={item.autoFocus}
      autoComplete="tel"
      textContentType="telephoneNumber"
      disabled={item.disabled}
      onSubmitEditing={handleSubmit}
      {...item.textInputProps}
      value={number}
      valid={valid}
      isFocused={isFocused}
      analyticsID={analyticsIDObj?.input}
      keyboardType="phone-pad"
      inputMode="tel"
      textStyle={{ maxHeight: 40 }}
      onChangeText={changeNumber}
      onEndEditing={checkNow}
      onFocus={onFocus}
      onBlur={onBlur}
      lead={countryPicker}
      tail={showClearButton && number !== '' && <ClearButton onPress={handleClear} />}
    />
  );
}
