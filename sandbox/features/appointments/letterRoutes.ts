import type { Hono } from 'hono';

import type { Clinic } from '../../samples/clinic.ts';
import type { AppointmentServices } from './appointments.ts';
import type { Letter } from './Booking.ts';
import { parseLetter } from './bookingRequest.ts';
import { findOwnBooking } from './findOwnBooking.ts';

/** The app sends this text as the letter's code if the back end should request a letter from the insurer. */
const letterRequestCode = 'requestloa';

const cardNotAccepted = -6;
const letterAccepted = 1;
const letterIncomplete = -6;
const bookingNotFoundResponse = { result: -9 };

/**
 * Returns the error code at the end of a member id or letter code: -4 for "M123-4". This way, people and tests can try all
 * errors of the insurer. Returns 0 if the text has no error code.
 */
const getErrorCode = (text: string) => -Number(/-(\d+)$/.exec(text)?.[1] ?? 0);

/** Checks a health card and its letter for a booking. `errorCode` is 0 if the insurer accepts them. */
export function checkLetter(letter: Letter, { hmos }: Clinic) {
  const errorCode = hmos.includes(letter.hmo) ? getErrorCode(letter.memberid) : cardNotAccepted;
  const isPending = letter.loacode === letterRequestCode;
  if (!isPending) return { errorCode, letter, isPending };
  const requestedLetter = { ...letter, loacode: `LOA${letter.memberid}`, loafileid: '', request: 1 };
  return { errorCode, letter: requestedLetter, isPending };
}

/** Adds the routes for checking an insurer's letter of authorization, and for adding a letter to a booking. */
export function addLetterRoutes(api: Hono, services: AppointmentServices) {
  api.post('/patient/verifyloa', async (context) => {
    services.sessions.requireAccount(context);
    const { memberid, loacode } = await parseLetter(context);
    const isComplete = memberid && loacode;
    const status = getErrorCode(loacode) || (isComplete ? letterAccepted : letterIncomplete);
    return context.json({ result: 1, status });
  });

  // The first path is for patients with a record at the doctor, and the second path for new patients.
  for (const path of ['/appointments/apprequest', '/appointments/verificationrequest'])
    api.post(`${path}/:id/update/loa`, async (context) => {
      const booking = findOwnBooking(context, services, context.req.param('id'));
      if (!booking?.letter) return context.json(bookingNotFoundResponse);
      // The letter's insurer can't change, so this ignores `hmo`.
      const { hmo, ...newLetterFields } = await parseLetter(context);
      booking.letter = { ...booking.letter, ...newLetterFields };
      if (booking.status === 'loapending') booking.status = 'Pending';
      return context.json({ result: 1 });
    });
}
