import type { FeatureRoutes } from '@/core/navigation/Route';

import { ScreenNames } from './routeNames';

export const viewerRoutes: FeatureRoutes = {
  openToAll: [
    { name: ScreenNames.WebViewScreen, getComponent: () => require('./screens/web/WebViewScreen').WebViewScreen },
    { name: ScreenNames.OldWebview, getComponent: () => require('./screens/web/OldWebViewScreen').OldWebViewScreen },
  ],
};
