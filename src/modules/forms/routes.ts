import type { FeatureRoutes } from '@/core/navigation/Route';

import { type FormScreenParams, ScreenNames } from './routeNames';

type FormRoute = { params?: FormScreenParams };

export const formRoutes: FeatureRoutes = {
  signedIn: [
    {
      name: ScreenNames.FormScreen,
      getComponent: () => require('./screens/FormScreen').FormScreen,
      // A link or a notification opens its form above the same one, which may be half filled in.
      getId: ({ params }: FormRoute) => params && ('_SOURCE' in params ? JSON.stringify(params) : params.formType),
      options: ({ route }: { route: FormRoute }) => ({
        animation: route.params?.screenOptions?.disableEntryAnimation ? 'none' : 'default',
      }),
    },
  ],
  modals: [{ name: ScreenNames.FormInstances, getComponent: () => require('./screens/FormInstances').FormInstances }],
};
