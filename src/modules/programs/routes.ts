/*
 * Registers two programme screens for signed-in users. Each `require` runs inside `getComponent`,
 * so importing this list does not itself load the screen modules.
 */
import type { FeatureRoutes } from '@/core/navigation/Route';

import { ScreenNames } from './routeNames';

export const programRoutes: FeatureRoutes = {
  signedIn: [
    {
      name: ScreenNames.DudezeProgramDetails,
      getComponent: () => require('./screens/Screen__DudezeProgramDetails').Screen__DudezeProgramDetails,
    },
    {
      name: ScreenNames.FinishedSigningUp,
      getComponent: () => require('./screens/Screen__Dudeze_FinishedSigningUp').Screen__Dudeze_FinishedSigningUp,
    },
  ],
};
