import type { CountryCode } from 'libphonenumber-js/max';

import { isTestAccount } from '@/core/requests/testAccount';

import type { PhoneNumberSettings } from './types';

export const HOME_COUNTRY = 'PH';
const HOME_CODE = '63';

/** The rules of all countries take a while to load, so they wait until there is a number to check. */
const rules = (): typeof import('libphonenumber-js/max') => require('libphonenumber-js/max');

const messages = { invalid: 'Please enter a valid mobile number', unsupported: 'Unsupported number' };

/** Philippine mobile numbers that are in use and that the library's lists don't know yet. */
const isValidNumber_additional_PH = (number: string): boolean => /^\+639(?:04|00|13|40|80|82|41)\d{7}$/.test(number);

/** "63" for "PH"; empty for a country without telephones of its own. */
export function callingCodeOf(countryCode: string): string {
  if (countryCode === HOME_COUNTRY) return HOME_CODE;
  const { isSupportedCountry, getCountryCallingCode } = rules();
  return isSupportedCountry(countryCode) ? getCountryCallingCode(countryCode) : '';
}

/** Most numbers that a form opens with, told without the wait for the rules. */
const homeMobile = /^(\+63|0)?9\d{9}$/;

/** Without brackets, and without the marks that nobody sees and that an iPhone copies along from its contacts. */
const plain = (typed: string) => typed.replace(/[\p{Cf}()]/gu, '').trim();

/** Whether a value holds a number, good or not. */
export const isReadable = (value: unknown): value is string =>
  typeof value === 'string' &&
  (homeMobile.test(value) || !!rules().parsePhoneNumberFromString(plain(value), HOME_COUNTRY));

type Found = { error?: undefined; formattedNumber: string; number: string; countryCode: string; code: string };
type Reading = { error: string } | Found;

/** Reads a number as people write it. One that begins with "+" belongs to its own country, not to the given one. */
function parseNumber(typed: string, countryCode: string) {
  const parsed = rules().parsePhoneNumberFromString(plain(typed), {
    defaultCountry: countryCode as CountryCode,
    extract: false,
  });
  return parsed && (parsed.isValid() || isValidNumber_additional_PH(parsed.number)) ? parsed : undefined;
}

/** Whether this is a number at all, of a mobile phone or not. @unused */
export const preValidator = (number: string, countryCode: string): boolean => !!parseNumber(number, countryCode);

function readMobileNumber(typed: string, countryCode: string): Reading {
  const parsed = parseNumber(typed, countryCode);
  if (!parsed) return { error: messages.invalid };
  const isMobile =
    isValidNumber_additional_PH(parsed.number) || ['MOBILE', 'FIXED_LINE_OR_MOBILE'].includes(parsed.getType() ?? '');
  if (!isMobile) return { error: messages.unsupported };
  return {
    formattedNumber: parsed.number,
    number: parsed.nationalNumber,
    countryCode: parsed.country ?? countryCode,
    code: parsed.countryCallingCode,
  };
}

export type PhoneNumberCheck = Required<
  Pick<PhoneNumberSettings, 'code' | 'countryCode' | 'number' | 'formattedNumber'>
> & {
  otherCountry?: string;
  valid: boolean | null;
  validatorErrorMessage: string;
  value: string;
};

type Asked = Pick<
  PhoneNumberSettings,
  | 'number'
  | 'countryCode'
  | 'singleCode'
  | 'otherCountry'
  | 'strictCountryCode'
  | 'strictCode'
  | 'strictCodeErrorMessage'
  | 'allowTestAccount'
>;

/** Checks what stands in a phone number's field against what its item asks for. */
export function checkPhoneNumber(typed: string, asked: Asked): PhoneNumberCheck {
  const { strictCountryCode, strictCodeErrorMessage = '', otherCountry } = asked;
  const chosen = strictCountryCode || asked.countryCode || HOME_COUNTRY;
  let reading = readMobileNumber(typed, chosen);
  if (reading.error && otherCountry) reading = readMobileNumber(typed, otherCountry);
  const error = reading.error ?? refusal(reading, asked);
  if (reading.error === undefined && error === undefined) {
    const shown = asked.singleCode && shownWithoutPicker(reading, typed);
    return { ...reading, ...shown, value: reading.formattedNumber, valid: true, validatorErrorMessage: '' };
  }
  return {
    ...resetValidator({ number: typed, countryCode: chosen }),
    valid: false,
    validatorErrorMessage: strictCountryCode ? strictCodeErrorMessage : (error ?? ''),
  };
}

/** The country stays. A number from abroad keeps its "+": with a digit changed it might else pass for a Philippine one. */
const shownWithoutPicker = ({ countryCode, formattedNumber, number }: Found, typed: string) => ({
  countryCode: HOME_COUNTRY,
  number: countryCode !== HOME_COUNTRY && plain(typed).startsWith('+') ? formattedNumber : number,
});

function refusal({ formattedNumber, countryCode }: Found, asked: Asked) {
  const { strictCountryCode, singleCode, otherCountry } = asked;
  if (strictCountryCode && countryCode !== strictCountryCode) return messages.invalid;
  if (singleCode && ![HOME_COUNTRY, otherCountry].includes(countryCode)) return messages.invalid;
  return isTestAccount(formattedNumber) && !asked.allowTestAccount ? messages.invalid : undefined;
}

/** A number with its country, unless it has one. */
const getFinalNumber = ({ number = '', code = '' }: PhoneNumberSettings): string =>
  number.startsWith('+') ? number : `+${code}${number}`;

/** A text that is no number, or none yet, as the field goes on showing it and the form keeps it. */
export function resetValidator({ number: typed = '', countryCode = HOME_COUNTRY }: Asked): PhoneNumberCheck {
  const code = callingCodeOf(countryCode);
  const rest = typed.replace(`+${code}`, '');
  const number = rest === '+' ? '' : rest;
  const value = number && getFinalNumber({ number, code });
  return { code, countryCode, number, value, formattedNumber: '', valid: null, validatorErrorMessage: '' };
}
