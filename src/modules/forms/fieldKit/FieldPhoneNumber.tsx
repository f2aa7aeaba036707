import { useContext, useEffect, useEffectEvent, useRef, useState } from 'react';

import { TextField } from '@/components/inputs/TextField';
import { useTimer } from '@/core/hooks/useTimer';

import { renderCountryPicker } from '../phone/CountryPickerBottomSheet';
import { checkItemNumber } from '../phone/checkItemNumber';
import { checkPhoneNumber, HOME_COUNTRY, isPhoneNumber, resetValidator } from '../phone/phoneNumbers';
import { useFormField } from './contexts';
import { FieldLabelContext } from './FormField';
import type { FormFieldState } from './types';

type Props = {
  fieldName?: string;
  /** The two-letter code of the country that is selected at first. */
  countryCode?: string;
  /** If true, the patient can't select another country. */
  singleCode?: boolean;
  placeholder?: string | ((field?: FormFieldState) => string);
};

const CHECK_DELAY_MS = 200;

/** The value is the text in the field, and `formattedNumber` is the complete number. */
export function FieldPhoneNumber(props: Props) {
  const { fieldName, countryCode: initialCountryCode = HOME_COUNTRY, singleCode, placeholder = ' ' } = props;
  const { field, setField } = useFormField<string>(fieldName);
  const { title = 'Mobile Number', errorAriaProps } = useContext(FieldLabelContext);
  const value = String(field?.value ?? '');
  const [{ countryCode, code: callingCode }, setCountry] = useState(() => {
    // The form saves the number, but not the selected country. When the patient returns to the page, find the country
    // by the calling code in the complete number.
    const completeNumber = singleCode ? undefined : field?.formattedNumber;
    return completeNumber ? checkPhoneNumber(completeNumber, {}) : resetValidator({ countryCode: initialCountryCode });
  });

  const checkNumber = useEffectEvent(() => {
    const result = checkItemNumber(value, { countryCode, singleCode });
    const { valid, formattedNumber, number, validatorErrorMessage: errorMessage } = result;
    setCountry(result);
    setField({ value: number || value, valid, formattedNumber, errorMessage });
  });

  const hasStartedRef = useRef(false);
  const startChecks = useEffectEvent(() => {
    hasStartedRef.current = true;
    // If `valid` is null, the patient has typed a value that has not been checked yet. Don't remove this value.
    const isCheckPending = field?.valid === null;
    if (!isCheckPending) setField({ value: isPhoneNumber(value) ? value : '', valid: null });
  });
  const checkTimer = useTimer();
  useEffect(() => {
    // An empty field is invalid. So don't check the field before the patient has typed something.
    const isUntouched = !hasStartedRef.current && !value;
    if (isUntouched) return;
    if (!hasStartedRef.current) startChecks();
    checkTimer.start(CHECK_DELAY_MS, () => checkNumber());
  }, [value, countryCode, checkTimer]);

  const selectCountry = (newCountryCode: string) => {
    if (value && newCountryCode !== countryCode) setField({ valid: null });
    setCountry(resetValidator({ countryCode: newCountryCode }));
  };
  const countryPicker = renderCountryPicker({
    number: value,
    countryCode,
    callingCode,
    singleCode,
    onSelectCountry: selectCountry,
  });
  return (
    <TextField
      aria-label={title}
      {...errorAriaProps}
      value={value}
      valid={field?.valid}
      placeholder={typeof placeholder === 'function' ? placeholder(field) : placeholder}
      keyboardType="phone-pad"
      inputMode="tel"
      onChangeText={(typedText) => setField({ value: typedText, valid: null })}
      lead={countryPicker}
    />
  );
}
