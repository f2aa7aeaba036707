import { _post } from '@/core/requests/requests';
import { parseAs } from '@/core/schemas/parseAs';
import { ENDPOINTS } from '@/modules/onDemand/endpoints';
import { reservationResponseSchema } from '@/modules/onDemand/schemas';
import { reserveOnDemandSession } from '@/modules/onDemand/service';

import { sandbox } from './sandbox';

const bookingRequest = {
  usertag: 'rvillare',
  campaignid: 'ondemandvideoconsult-internal',
  reservationtoken: 'reserve-doctor2',
  firstname: 'Liza',
};

/** Books an online consultation with a doctor who is available now. Returns the booking's id. */
export async function consultNow(): Promise<string> {
  await sandbox.post('/directory/available', { usertag: bookingRequest.usertag });
  const { id = '' } = await reserveOnDemandSession(bookingRequest);
  return id;
}

/** Books the consultation without adding the booking to the store, as if another phone had sent the request. */
export const consultNowOnOtherPhone = () =>
  _post(ENDPOINTS.reserveOnDemandSession, undefined, bookingRequest).then(parseAs(reservationResponseSchema));
