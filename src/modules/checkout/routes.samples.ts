import type { RouteSamples } from '@test/phone/RouteSamples';
import type { ResilienceCases } from '@test/resilience/ResilienceCase';

import { ScreenNames } from '@/modules/pharmacy/routeNames';
import { addIDSet, createProfile } from '@/modules/profiles/service';

export const samples: RouteSamples = {
  [ScreenNames.FileSelectorPreviewScreen]: () => ({
    filesArray: ['front.jpg', 'back.jpg'].map((name) => ({ uri: `file:///${name}`, name })),
  }),
};

export const resilienceCases: ResilienceCases = {
  [ScreenNames.PWDSelector]: {
    async params() {
      const { profileid } = await createProfile({ tokens: [] });
      await addIDSet(profileid, { name: 'Lola', idtype: 'sc' });
    },
  },
};
