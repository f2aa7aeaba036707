import { reserveOnDemandSession } from '@/modules/onDemand/service';

import { control } from './control';

/** Asks for a doctor who is free now, as a new patient, and gives the request's id. */
export async function consultNow(): Promise<string> {
  await control.post('/directory/available', { usertag: 'rvillare' });
  const { id = '' } = await reserveOnDemandSession({
    usertag: 'rvillare',
    campaignid: 'ondemandvideoconsult-internal',
    reservationtoken: 'reserve-doctor2',
    firstname: 'Liza',
  });
  return id;
}
