import { useContext, useEffect, useEffectEvent, useRef, useState } from 'react';

import { TextField } from '@/components/inputs/TextField';
import { useTimer } from '@/core/hooks/useTimer';

import { countryBefore } from '../phone/CountryPickerBottomSheet';
import { checkField } from '../phone/checkField';
import { checkPhoneNumber, HOME_COUNTRY, isReadable, resetValidator } from '../phone/phoneNumbers';
import { useFormField } from './contexts';
import { FrameContext } from './FormField';
import type { FormFieldState } from './types';

type Props = {
  fieldName?: string;
  /** The country at first, in two letters. */
  countryCode?: string;
  /** No other country's numbers are taken. */
  singleCode?: boolean;
  placeholder?: string | ((field?: FormFieldState) => string);
};

/** A mobile number: its national digits are the value, the whole of it is `formattedNumber`. */
export function FieldPhoneNumber({
  fieldName,
  countryCode: given = HOME_COUNTRY,
  singleCode,
  placeholder = ' ',
}: Props) {
  const { field, setField } = useFormField<string>(fieldName);
  const { title = 'Mobile Number', errorTie } = useContext(FrameContext);
  const value = String(field?.value ?? '');
  // The digits alone don't tell whose number it was when the page was last shown.
  const [{ countryCode, code }, setCountry] = useState(() =>
    field?.formattedNumber && !singleCode
      ? checkPhoneNumber(field.formattedNumber, {})
      : resetValidator({ countryCode: given }),
  );

  const check = useEffectEvent(() => {
    const result = checkField(value, { countryCode, singleCode });
    const { valid, formattedNumber, number, validatorErrorMessage: errorMessage } = result;
    setCountry(result);
    setField({ value: number || value, valid, formattedNumber, errorMessage });
  });

  const isBegun = useRef(false);
  const begin = useEffectEvent(() => {
    isBegun.current = true;
    if (field?.valid !== null) setField({ value: isReadable(value) ? value : '', valid: null });
  });
  const timer = useTimer();
  // The same digits are another number in another country.
  useEffect(() => {
    if (!isBegun.current && !value) return;
    if (!isBegun.current) begin();
    timer.start(200, () => check());
  }, [value, countryCode, timer]);

  const chooseCountry = (chosen: string) => {
    if (value && chosen !== countryCode) setField({ valid: null });
    setCountry(resetValidator({ countryCode: chosen }));
  };
  return (
    <TextField
      aria-label={title}
      {...errorTie}
      value={value}
      valid={field?.valid}
      placeholder={typeof placeholder === 'function' ? placeholder(field) : placeholder}
      keyboardType="phone-pad"
      inputMode="tel"
      onChangeText={(typed) => setField({ value: typed, valid: null })}
      lead={countryBefore({
        number: value,
        countryCode,
        callingCode: code,
        singleCode,
        onSelectCountry: chooseCountry,
      })}
    />
  );
}
