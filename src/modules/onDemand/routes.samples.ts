import type { RouteSamples } from '@test/phone/RouteSamples';

import { getODBookings } from './service';

export const samples: RouteSamples = {
  'OnDemand/StatusPage': async () => ({ sessionID: (await getODBookings())[0]?._id }),
};
