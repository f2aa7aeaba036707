/*
 * Registers the viewer screens in three groups: for signed-in patients, as modals, and open to
 * all. Each `getComponent` holds its own `require`, so a screen's module isn't loaded through this
 * list until its component is asked for.
 */
import type { FeatureRoutes } from '@/core/navigation/Route';

import { ScreenNames } from './routeNames';

export const viewerRoutes: FeatureRoutes = {
  signedIn: [
    {
      name: ScreenNames.FileViewer,
      // `getId` adds a prefix for `navigationPush`, so the upload `a1` can be open twice: once as
      // `a1` and once as `push-a1`.
      getComponent: () => require('./screens/file/FileViewer').FileViewer,
      // If a viewer with this id is already open, the app returns to that viewer.
      getId: ({ params }) => (params?.navigationPush ? `push-${params.uploadid}` : params?.uploadid),
    },
    {
      name: ScreenNames.FileViewerEducMaterial,
      getComponent: () => require('./screens/educ/EducMaterialViewer').EducMaterialViewer,
    },
    { name: ScreenNames.PDFViewer, getComponent: () => require('./screens/pdf/PDFViewer').PDFViewer },
    { name: ScreenNames.MediaViewer, getComponent: () => require('./screens/media/MediaViewer').MediaViewer },
    { name: ScreenNames.MapViewer, getComponent: () => require('./screens/MapViewer').MapViewer },
  ],
  modals: [
    {
      name: 'Modal__FileDownloader',
      getComponent: () => require('./screens/Modal__FileDownloader').Modal__FileDownloader,
    },
  ],
  openToAll: [
    { name: ScreenNames.WebViewScreen, getComponent: () => require('./screens/web/WebViewScreen').WebViewScreen },
    { name: ScreenNames.OldWebview, getComponent: () => require('./screens/web/OldWebViewScreen').OldWebViewScreen },
  ],
};
