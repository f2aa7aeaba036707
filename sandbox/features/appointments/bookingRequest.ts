import type { Context } from 'hono';

import { formatPhilippineDay } from '../../philippineDays.ts';
import { parseBody, parseTexts } from '../../requestBody.ts';
import type { Person } from '../records/RecordStore.ts';
import type { Letter } from './Booking.ts';

/** What the app sends to book a consultation, or to check its fee. */
export type BookingRequest = Awaited<ReturnType<typeof parseBookingRequest>>;

export async function parseBookingRequest(context: Context) {
  const texts = await parseTexts(
    context,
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
  const { virtualconsult } = await parseBody(context);
  // The app sends the day in `date` as an ISO time if the patient has a record at the doctor. Otherwise, it sends the day
  // in `appointmentdate`.
  const day = texts.date ? getDayOfTime(texts.date) : convertAmericanDate(texts.appointmentdate);
  return {
    ...texts,
    virtual: virtualconsult === true,
    day,
    letter: texts.paymentmode === 'HMO' ? await parseLetter(context) : undefined,
  };
}

export const parseLetter = (context: Context): Promise<Letter> =>
  parseTexts(context, 'hmo', 'memberid', 'loacode', 'loafileid', 'companyname');

/** Reads the details of a new patient. */
export async function parsePatient(context: Context): Promise<Person> {
  const texts = await parseTexts(
    context,
    'firstname',
    'middlename',
    'lastname',
    'birthdate',
    'mobilenumber',
    'email',
    'address',
  );
  const { gender } = await parseBody(context);
  return { ...texts, birthdate: convertAmericanDate(texts.birthdate), gender: Number(gender ?? 0) };
}

/** Returns the day in the Philippines of an ISO time, or '' if the time is invalid. */
function getDayOfTime(isoTime: string): string {
  const timestamp = Date.parse(isoTime);
  return Number.isNaN(timestamp) ? '' : formatPhilippineDay(timestamp);
}

/** Converts "MM/DD/YYYY" to "YYYY-MM-DD". */
const convertAmericanDate = (date: string) => date.replace(/^(\d\d)\/(\d\d)\/(\d{4})$/, '$3-$1-$2');
