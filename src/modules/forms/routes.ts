import type { FeatureRoutes } from '@/core/navigation/Route';

import { type FormScreenParams, ScreenNames } from './routeNames';

type FormRoute = { params?: FormScreenParams };

/**
 * If a form with this ID is already open, the app returns to it with new route params, which can restart the form. So
 * forms from links and notifications get their own IDs, and the patient doesn't lose the input in an open form.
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
