import type { RouteSamples } from '@test/phone/RouteSamples';

import { ScreenNames } from '@/modules/pharmacy/routeNames';

export const samples: RouteSamples = {
  [ScreenNames.FileSelectorPreviewScreen]: () => ({
    filesArray: ['front.jpg', 'back.jpg'].map((name) => ({ uri: `file:///${name}`, name })),
  }),
};
