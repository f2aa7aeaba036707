import type { BadDays } from '@test/badDay/BadDay';
import { control } from '@test/control';
import type { RouteSamples } from '@test/phone/RouteSamples';

import { getODBookings, reserveOnDemandSession } from './service';

export const samples: RouteSamples = {
  'OnDemand/StatusPage': async () => ({ sessionID: (await getODBookings())[0]?._id }),
};

const aboutADoctor = /^(Dr\. |MD|Consult Now)|years? of experience$/;

export const badDays: BadDays = {
  // The doctors come in another order each time.
  'OnDemand/Results': { alsoSays: aboutADoctor, mayLack: aboutADoctor },
  'OnDemand/StatusPage': {
    async params() {
      await control.post('/directory/available', { usertag: 'rvillare' });
      const booking = { usertag: 'rvillare', campaignid: 'ondemandvideoconsult-internal', firstname: 'Liza' };
      return { sessionID: (await reserveOnDemandSession({ ...booking, reservationtoken: 'reserve-doctor2' })).id };
    },
  },
};
