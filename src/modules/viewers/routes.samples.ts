import type { RouteSamples } from '@test/phone/RouteSamples';

import { settings } from '@/core/config';

const page = () => ({ url: `${settings.publicSiteURL}privacy` });

export const samples: RouteSamples = {
  'Flow__Viewers/Webview': page,
  'Flow__Viewers/OldWebview': page,
};
