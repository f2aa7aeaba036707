import { useEffect, useEffectEvent, useRef, useState } from 'react';

import { useWriteBeforeSubmit } from '../engine/writeTextFunctions';
import { useDebouncedWrite } from '../fields/useDebouncedWrite';
import type { PhoneNumberItem } from '../items/phoneNumber';
import type { FieldProps } from '../types';
import { evaluateOptionalProperty } from '../validateItem';
import { checkItemNumber } from './checkItemNumber';
import { getCountryCode, HOME_COUNTRY, isPhoneNumber, type PhoneNumberCheck, resetValidator } from './phoneNumbers';

/** Checks the number when the patient stops typing or leaves the field. */
export function usePhoneNumber({
  item,
  setValue: createSetter,
  targetData,
  formData,
  sharedData,
}: FieldProps<PhoneNumberItem>) {
  const setItem = createSetter?.(targetData, item.id);
  const [shownNumber, setShownNumber] = useState(() => getUncheckedNumber(item));
  const debouncedCheck = useDebouncedWrite();
  useWriteBeforeSubmit(debouncedCheck.flush);

  // The `item.value` that the field already shows. If `item.value` differs, other code has changed it.
  const shownValueRef = useRef<unknown>(undefined);

  const saveCheckResult = (result: PhoneNumberCheck) => {
    debouncedCheck.cancel();
    shownValueRef.current = result.value;
    setShownNumber(result);
    setItem?.(result.formattedNumber, result);
  };
  const checkNumber = (typedNumber: string, countryCode: string) => {
    const isEmptyAndOptional = !typedNumber && evaluateOptionalProperty(item, formData, sharedData);
    const otherCountry = getOtherCountry(item);
    const result = isEmptyAndOptional
      ? { ...resetValidator({ countryCode }), valid: true }
      : checkItemNumber(typedNumber, { ...item, countryCode, otherCountry });
    saveCheckResult({ ...result, otherCountry });
  };

  const handleItemValue = useEffectEvent((itemValue: unknown) => {
    if (itemValue === shownValueRef.current) return;
    debouncedCheck.cancel();
    shownValueRef.current = itemValue;
    const newNumber = getUncheckedNumber(item);
    setShownNumber(newNumber);
    if (newNumber.number) checkNumber(newNumber.number, newNumber.countryCode);
  });
  useEffect(() => handleItemValue(item.value), [item.value]);

  const changeNumber = (number: string) => {
    setShownNumber({ ...shownNumber, number });
    debouncedCheck.schedule(() => checkNumber(number, shownNumber.countryCode));
  };
  const selectCountry = (countryCode: string) => {
    if (shownNumber.number) checkNumber(shownNumber.number, countryCode);
    else saveCheckResult(resetValidator({ countryCode }));
  };
  const clearNumber = () => saveCheckResult(resetValidator({ countryCode: shownNumber.countryCode }));
  return { ...shownNumber, changeNumber, selectCountry, clearNumber, checkNow: debouncedCheck.flush };
}

function getUncheckedNumber(item: PhoneNumberItem): PhoneNumberCheck {
  const { value, valid = null, strictCountryCode } = item;
  const number = isPhoneNumber(value) ? value : '';
  const countryCode = strictCountryCode || item.countryCode || HOME_COUNTRY;
  return { ...resetValidator({ number, countryCode }), valid };
}

function getOtherCountry({ singleCode, value, valid, prefilledValue, otherCountry }: PhoneNumberItem) {
  if (!singleCode) return undefined;
  const currentNumber = valid === false ? '' : value;
  const countryCodes = [getCountryCode(currentNumber), getCountryCode(prefilledValue)];
  const foreignCountryCode = countryCodes.find((countryCode) => countryCode !== HOME_COUNTRY);
  return foreignCountryCode ?? otherCountry;
}
