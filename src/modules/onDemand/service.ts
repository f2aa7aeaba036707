import { readAs } from '@/core/requests/readAs';
import { reported } from '@/core/requests/reported';
import { _post } from '@/core/requests/requests';

import { ENDPOINTS } from './endpoints';
import { reservationReply } from './replies';

/** Asks for a consultation right now with a doctor who offers one. */
export async function reserveOnDemandSession(body: object) {
  const request = _post(ENDPOINTS.reserve, undefined, body);
  const reply = await reported('OnDemandService/reserveOnDemandSession', request.then(readAs(reservationReply)));
  // COMING: getODBookings, setFocus, and the sandbox's side of this call
  return reply;
}
