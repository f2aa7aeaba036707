import { toInstant } from '@/core/dates/instants';

/** Whether a number with its country code can be a mobile one; of the Philippines only the form is known. @unused */
export const mobileNumberValidator = (number: string): boolean =>
  (number.startsWith('+63') ? /\+639\d{9}$/ : /\+\d{7,15}$/).test(number);

/** The number with the prefix in front, in place of its own if it has one. @unused */
export const prepMobileNumber = (prefix: string, number: string): string =>
  prefix + (number.includes(prefix) ? number.slice(prefix.length) : number);

/** The phone's own number as one types it after the country code; rejects when the phone doesn't tell. @unused */
export async function prefillNumber(readOwnNumber: () => Promise<string | undefined>): Promise<string> {
  const number = await readOwnNumber();
  if (!number) return Promise.reject();
  if (number.startsWith('+')) return number.slice(1);
  return number.replace(/^(.*?)(?:0|63)(9\d{9})$/, '$1$2');
}

/** @unused */
export const birthdateValidator = (value?: string | null): boolean => Boolean(value) && toInstant(value).isValid();
