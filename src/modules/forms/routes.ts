import type { FeatureRoutes } from '@/core/navigation/Route';

import { type FormScreenParams, ScreenNames } from './routeNames';

type FormRoute = { params?: FormScreenParams };

/**
 * Navigating to a screen with the same ID returns to the open screen. So the app itself opens each form only once. A
 * link or a notification opens a new screen above the open form, because the patient may have filled in a part of that
 * form.
 */
function getFormScreenID({ params }: FormRoute) {
  if (!params) return undefined;
  const isFromLink = '_SOURCE' in params;
  return isFromLink ? JSON.stringify(params) : params.formType;
}

export const formRoutes: FeatureRoutes = {
  signedIn: [
    {
      name: ScreenNames.FormScreen,
      getComponent: () => require('./screens/FormScreen').FormScreen,
      getId: getFormScreenID,
      options: ({ route }: { route: FormRoute }) => ({
        animation: route.params?.screenOptions?.disableEntryAnimation ? 'none' : 'default',
      }),
    },
  ],
  modals: [{ name: ScreenNames.FormInstances, getComponent: () => require('./screens/FormInstances').FormInstances }],
};
