import type { Hono } from 'hono';

import type { Clinic } from '../../samples/clinic.ts';
import type { AppointmentsDesk } from './appointments.ts';
import type { Letter } from './Booking.ts';
import { ownBooking } from './ownBooking.ts';
import { letterOf } from './wish.ts';

/** What the app sends in place of a letter's number to have the insurer asked for one. */
const wantsLetter = 'requestloa';

/** A member id or letter number such as "M123-4" brings the refusal -4, so that each can be seen; others are fine. */
const refusalIn = (text: string) => -Number(/-(\d+)$/.exec(text)?.[1] ?? 0);

const notAccredited = -6;

/** The insurer's answer to a booking by health card. */
export function letterAnswer(letter: Letter, { hmos }: Clinic) {
  const refusal = hmos.includes(letter.hmo) ? refusalIn(letter.memberid) : notAccredited;
  if (letter.loacode !== wantsLetter) return { refusal, letter, isPending: false };
  const asked = { ...letter, loacode: `LOA${letter.memberid}`, loafileid: '', request: 1 };
  return { refusal, letter: asked, isPending: true };
}

/** Letters of authorisation: checking one, and adding one to a request that waits for it. */
export function letterRoutes(api: Hono, practice: AppointmentsDesk) {
  api.post('/patient/verifyloa', async (call) => {
    practice.sessions.require(call);
    const { memberid, loacode } = await letterOf(call);
    return call.json({ result: 1, status: refusalIn(loacode) || (memberid && loacode ? 1 : -6) });
  });

  for (const path of ['/appointments/apprequest', '/appointments/verificationrequest'])
    api.post(`${path}/:id/update/loa`, async (call) => {
      const booking = ownBooking(call, practice, call.req.param('id'));
      if (!booking?.letter) return call.json({ result: -9 });
      const { hmo, ...given } = await letterOf(call);
      booking.letter = { ...booking.letter, ...given };
      if (booking.status === 'loapending') booking.status = 'Pending';
      return call.json({ result: 1 });
    });
}
