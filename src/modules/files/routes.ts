/*
 * Registers the file screens for signed-in users. `require` runs inside `getComponent`, so
 * building this list doesn't yet load the screens' modules.
 */
import type { FeatureRoutes } from '@/core/navigation/Route';

import { ScreenNames } from './routeNames';

export const fileRoutes: FeatureRoutes = {
  signedIn: [
    { name: ScreenNames.MyFiles, getComponent: () => require('./myFiles/TabbedFiles').TabbedFiles },
    {
      name: ScreenNames.FileFolder,
      getComponent: () => require('./screens/folders/FileFolderScreen').FileFolderScreen,
    },
    {
      name: ScreenNames.LabResultsFolder,
      getComponent: () => require('./screens/folders/LabResultsFolderScreen').LabResultsFolderScreen,
    },
  ],
};
