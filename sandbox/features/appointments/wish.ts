/*
 * Reads request bodies into the forms that booking works with: a wish, an insurer's letter and a
 * new patient's details. Dates arrive in different notations and leave as days with the year
 * first, so other code can compare them as text.
 */
import type { Context } from 'hono';

import { formatPhilippineDay } from '../../philippineDays.ts';
import { parseBody, parseTexts } from '../../requestBody.ts';
import type { Person } from '../records/RecordBook.ts';
import type { Letter } from './Booking.ts';

/** What the app asks for when it books or asks for the fee. */
export type Wish = Awaited<ReturnType<typeof wishOf>>;

export async function wishOf(call: Context) {
  const texts = await parseTexts(
    call,
    'clinicid',
    'usertag',
    'date',
    'appointmentdate',
    'preferredtime',
    'chiefcomplaint',
    'bookinginvite',
    'seniorid',
    'pwdid',
    'paymentmode',
  );
  const { virtualconsult } = await parseBody(call);
  // Only a real `true` makes the wish virtual; the text 'true' doesn't. `date` wins over
  // `appointmentdate`, and a letter is read only when the payment mode is 'HMO'.
  return {
    ...texts,
    virtual: virtualconsult === true,
    day: texts.date ? dayOfInstant(texts.date) : dayOfDate(texts.appointmentdate),
    letter: texts.paymentmode === 'HMO' ? await letterOf(call) : undefined,
  };
}

export const letterOf = (call: Context): Promise<Letter> =>
  parseTexts(call, 'hmo', 'memberid', 'loacode', 'loafileid', 'companyname');

/** A new patient's own details. */
export async function personOf(call: Context): Promise<Person> {
  const texts = await parseTexts(
    call,
    'firstname',
    'middlename',
    'lastname',
    'birthdate',
    'mobilenumber',
    'email',
    'address',
  );
  const { gender } = await parseBody(call);
  // '08/02/1961' becomes '1961-08-02', while text in another form passes unchanged. A missing or
  // null gender counts as 0.
  return { ...texts, birthdate: dayOfDate(texts.birthdate), gender: Number(gender ?? 0) };
}

/**
 * The day is the one in the Philippines: '2025-03-01T20:00:00Z' gives 2025-03-02. Text that isn't
 * a date skips the formatting.
 */
const dayOfInstant = (text: string) => (Number.isNaN(Date.parse(text)) ? '' : formatPhilippineDay(Date.parse(text)));

/** From the form "MM/DD/YYYY". */
const dayOfDate = (text: string) => text.replace(/^(\d\d)\/(\d\d)\/(\d{4})$/, '$3-$1-$2');
