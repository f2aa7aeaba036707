import { useEffect, useEffectEvent, useRef, useState } from 'react';

import { useFlushOnSubmit } from '../engine/pendingWrites';
import { useLateWrite } from '../fields/useLateWrite';
import type { PhoneNumberItem } from '../items/phoneNumber';
import type { FieldProps } from '../types';
import { evaluateOptionalProperty } from '../validateItem';
import { checkField } from './checkField';
import { countryOf, HOME_COUNTRY, isReadable, type PhoneNumberCheck, resetValidator } from './phoneNumbers';

/** What the field of a phone number shows, and what can be done in it. */
export function usePhoneNumber({ item, setValue, targetData, formData, sharedData }: FieldProps<PhoneNumberItem>) {
  const [shown, setShown] = useState(() => firstShown(item));
  const { writeSoon, writeNow, drop } = useLateWrite();
  useFlushOnSubmit(writeNow);

  // The item's value as this field last gave or took it: any other one comes from outside.
  const known = useRef<unknown>(undefined);

  const report = (result: PhoneNumberCheck) => {
    drop();
    known.current = result.value;
    setShown(result);
    setValue?.(targetData, item.id)(result.formattedNumber, result);
  };
  const check = (typed: string, countryCode: string) => {
    const mayBeEmpty = !typed && evaluateOptionalProperty(item, formData, sharedData);
    const otherCountry = otherCountryOf(item);
    const result = mayBeEmpty
      ? { ...resetValidator({ countryCode }), valid: true }
      : checkField(typed, { ...item, countryCode, otherCountry });
    report({ ...result, otherCountry });
  };

  const takeOver = useEffectEvent((value: unknown) => {
    if (value === known.current) return;
    drop();
    known.current = value;
    const start = firstShown(item);
    setShown(start);
    if (start.number) check(start.number, start.countryCode);
  });
  useEffect(() => takeOver(item.value), [item.value]);

  return {
    ...shown,
    type: (number: string) => {
      setShown({ ...shown, number });
      writeSoon(() => check(number, shown.countryCode));
    },
    chooseCountry: (countryCode: string) =>
      shown.number ? check(shown.number, countryCode) : report(resetValidator({ countryCode })),
    clear: () => report(resetValidator({ countryCode: shown.countryCode })),
    finishTyping: writeNow,
  };
}

/** The item's own value before it is checked; one that is no number leaves the field empty. */
function firstShown({ value, valid = null, strictCountryCode, countryCode }: PhoneNumberItem): PhoneNumberCheck {
  const text = isReadable(value) ? value : '';
  return { ...resetValidator({ number: text, countryCode: strictCountryCode || countryCode || HOME_COUNTRY }), valid };
}

/** Where a field without a picker has a number from, or its form's own number is from, if that is abroad. */
function otherCountryOf({ singleCode, value, valid, given, otherCountry }: PhoneNumberItem) {
  if (!singleCode) return;
  const countries = [valid === false ? '' : value, given].map(countryOf);
  return countries.find((countryCode) => countryCode !== HOME_COUNTRY) ?? otherCountry;
}
