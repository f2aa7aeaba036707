import { toInstant } from '@/core/dates/instants';

const philippineMobilePattern = /\+639\d{9}$/;
const otherNumberPattern = /\+\d{7,15}$/;

/**
 * Whether a number with a country code can be a mobile number. For numbers from outside the Philippines, only checks
 * the length.
 * @unused
 */
export function mobileNumberValidator(number: string): boolean {
  const isPhilippine = number.startsWith('+63');
  const pattern = isPhilippine ? philippineMobilePattern : otherNumberPattern;
  return pattern.test(number);
}

/** Adds the prefix, unless the number already has it. @unused */
export function prepMobileNumber(prefix: string, number: string): string {
  const hasPrefix = number.includes(prefix);
  const numberWithoutPrefix = hasPrefix ? number.slice(prefix.length) : number;
  return prefix + numberWithoutPrefix;
}

/**
 * Returns the phone's own number for a text field that follows the country code: "09171234567" becomes "9171234567".
 * From a number that starts with "+", only removes the "+". Rejects if the phone doesn't provide its number.
 * @unused
 */
export async function prefillNumber(readPhoneNumber: () => Promise<string | undefined>): Promise<string> {
  const phoneNumber = await readPhoneNumber();
  if (!phoneNumber) return Promise.reject();
  if (phoneNumber.startsWith('+')) return phoneNumber.slice(1);
  return phoneNumber.replace(/^(.*?)(?:0|63)(9\d{9})$/, '$1$2');
}

/** @unused */
export const birthdateValidator = (value?: string | null): boolean => Boolean(value) && toInstant(value).isValid();
