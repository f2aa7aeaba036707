import type { Hono } from 'hono';

import type { Clinic } from '../../samples/clinic.ts';
import type { AppointmentServices } from './appointments.ts';
import type { InsurerLetter } from './Booking.ts';
import { parseInsurerLetter } from './bookingRequest.ts';
import { findOwnBooking } from './findOwnBooking.ts';

/**
 * If the patient has no letter of authorization yet, the app sends this text instead of the letter's number. The back
 * end then requests a letter from the insurer.
 */
const missingLetterCode = 'requestloa';

const cardNotAcceptedError = -6;
const letterStatuses = { accepted: 1, incomplete: -6 };
const bookingNotFoundResponse = { result: -9 };

/**
 * Testers choose an error code by adding it to the member id or to the number of the insurer's letter. Returns -4 for
 * "M123-4", and 0 if the tester has added no code.
 */
const getErrorChosenByTester = (enteredNumber: string) => -Number(/-(\d+)$/.exec(enteredNumber)?.[1] ?? 0);

/** Checks a health card and the insurer's letter for a booking. `errorCode` is 0 if the insurer accepts them. */
export function checkLetter(letter: InsurerLetter, { hmos: acceptedInsurers }: Clinic) {
  const isCardAccepted = acceptedInsurers.includes(letter.hmo);
  const errorCode = isCardAccepted ? getErrorChosenByTester(letter.memberid) : cardNotAcceptedError;
  const isPending = letter.loacode === missingLetterCode;
  if (!isPending) return { errorCode, letter, isPending };
  // The patient has no letter yet, so act as the insurer and choose a letter number.
  const newLetterNumber = `LOA${letter.memberid}`;
  const requestedLetter = { ...letter, loacode: newLetterNumber, loafileid: '', request: 1 };
  return { errorCode, letter: requestedLetter, isPending };
}

/** Adds the routes for checking an insurer's letter of authorization, and for adding a letter to a booking. */
export function addLetterRoutes(api: Hono, services: AppointmentServices) {
  api.post('/patient/verifyloa', async (context) => {
    services.sessions.requireAccount(context);
    const { memberid: memberID, loacode: letterNumber } = await parseInsurerLetter(context);
    const isComplete = memberID && letterNumber;
    const regularStatus = isComplete ? letterStatuses.accepted : letterStatuses.incomplete;
    return context.json({ result: 1, status: getErrorChosenByTester(letterNumber) || regularStatus });
  });

  // The first path is for patients with a record at the doctor, and the second path is for new patients.
  for (const path of ['/appointments/apprequest', '/appointments/verificationrequest'])
    api.post(`${path}/:id/update/loa`, async (context) => {
      const booking = findOwnBooking(context, services, context.req.param('id'));
      if (!booking?.letter) return context.json(bookingNotFoundResponse);
      // The insurer of a booking (`hmo`) can't change.
      const { hmo, ...newLetterFields } = await parseInsurerLetter(context);
      booking.letter = { ...booking.letter, ...newLetterFields };
      if (booking.status === 'loapending') booking.status = 'Pending';
      return context.json({ result: 1 });
    });
}
