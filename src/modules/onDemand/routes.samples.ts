/*
 * Supplies the tests with route parameters, and with the texts that may vary, for the on-demand
 * screens. The status page needs a booking ID, so both tables get one through the service.
 */
import type { RouteSamples } from '@test/phone/RouteSamples';
import type { ResilienceCases } from '@test/resilience/ResilienceCase';
import { sandbox } from '@test/sandbox';

import { getODBookings, reserveOnDemandSession } from './service';

export const samples: RouteSamples = {
  'OnDemand/StatusPage': async () => {
    const [booking] = await getODBookings();
    return { sessionID: booking?._id };
  },
};

/**
 * `^` binds the first group and `$` the last alternative, so `12 years of experience` matches by
 * its ending.
 */
const doctorCardText = /^(Dr\. |MD|Consult Now)|years? of experience$/;

export const resilienceCases: ResilienceCases = {
  // The order of the doctors is random, so their texts differ between responses.
  'OnDemand/Results': { allowedTexts: doctorCardText, temporaryTexts: doctorCardText },
  'OnDemand/StatusPage': {
    async params() {
      // This post must finish before the reservation for the same `usertag` starts.
      await sandbox.post('/directory/available', { usertag: 'rvillare' });
      const booking = { usertag: 'rvillare', campaignid: 'ondemandvideoconsult-internal', firstname: 'Liza' };
      const { id } = await reserveOnDemandSession({ ...booking, reservationtoken: 'reserve-doctor2' });
      return { sessionID: id };
    },
  },
};
