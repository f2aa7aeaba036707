import type { Context } from 'hono';

import { formatPhilippineDay } from '../../philippineDays.ts';
import { parseBody, parseTexts } from '../../requestBody.ts';
import type { Person } from '../records/RecordStore.ts';
import type { InsurerLetter } from './Booking.ts';

/** The data that the app sends to book a consultation, or to check its fee first. */
export type BookingRequest = Awaited<ReturnType<typeof parseBookingRequest>>;

export async function parseBookingRequest(context: Context) {
  const fields = await parseTexts(
    context,
    'clinicid',
    // The doctor's unique name in URLs
    'usertag',
    'date',
    'appointmentdate',
    'preferredtime',
    'chiefcomplaint',
    'bookinginvite',
    // The photo of a card with which seniors or persons with a disability (PWD) get a discount
    'seniorid',
    'pwdid',
    'paymentmode',
  );
  // `parseTexts` only reads texts, but this field is a boolean.
  const { virtualconsult } = await parseBody(context);
  // For patients with a record at the doctor, the app sends the day in `date`, as an ISO time. For new patients, the
  // app sends the day in `appointmentdate`.
  const day = fields.date ? getDayOfTime(fields.date) : convertToISODate(fields.appointmentdate);
  return {
    ...fields,
    virtual: virtualconsult === true,
    day,
    // "HMO" means that the patient pays with a health card.
    insurerLetter: fields.paymentmode === 'HMO' ? await parseInsurerLetter(context) : undefined,
  };
}

/** Reads the details of a health card (`hmo` is the insurer) and of the insurer's letter of authorization (LOA). */
export const parseInsurerLetter = (context: Context): Promise<InsurerLetter> =>
  parseTexts(context, 'hmo', 'memberid', 'loacode', 'loafileid', 'companyname');

export async function parsePatient(context: Context): Promise<Person> {
  const fields = await parseTexts(
    context,
    'firstname',
    'middlename',
    'lastname',
    'birthdate',
    'mobilenumber',
    'email',
    'address',
  );
  // `parseTexts` only reads texts, but this field is a number.
  const { gender } = await parseBody(context);
  return { ...fields, birthdate: convertToISODate(fields.birthdate), gender: Number(gender ?? 0) };
}

/** Converts an ISO time to the date in the Philippines, such as "2026-03-01". Returns '' if the time is invalid. */
function getDayOfTime(isoTime: string): string {
  const timestamp = Date.parse(isoTime);
  return Number.isNaN(timestamp) ? '' : formatPhilippineDay(timestamp);
}

/** Converts "MM/DD/YYYY" to "YYYY-MM-DD". */
const convertToISODate = (date: string) => date.replace(/^(\d\d)\/(\d\d)\/(\d{4})$/, '$3-$1-$2');
