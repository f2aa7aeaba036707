import { _post } from '@/core/requests/requests';
import { parseAs } from '@/core/schemas/parseAs';
import { ENDPOINTS } from '@/modules/onDemand/endpoints';
import { reservationSchema } from '@/modules/onDemand/schemas';
import { reserveOnDemandSession } from '@/modules/onDemand/service';

import { control } from './control';

const wish = {
  usertag: 'rvillare',
  campaignid: 'ondemandvideoconsult-internal',
  reservationtoken: 'reserve-doctor2',
  firstname: 'Liza',
};

/** Asks for a doctor who is free now, as a new patient, and gives the request's id. */
export async function consultNow(): Promise<string> {
  await control.post('/directory/available', { usertag: wish.usertag });
  const { id = '' } = await reserveOnDemandSession(wish);
  return id;
}

/** The same on another phone of the account: this one knows nothing of it. */
export const consultNowElsewhere = () =>
  _post(ENDPOINTS.reserveOnDemandSession, undefined, wish).then(parseAs(reservationSchema));
