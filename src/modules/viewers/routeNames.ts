/*
 * Gives the viewer screens their route names and ties each name to the params that its screen
 * takes. `as const` keeps the names as literal types, which TypeScript requires for the computed
 * keys in `RouteParams`.
 */
import type {
  DownloaderParams,
  MapViewerParams,
  OldWebViewParams,
  PDFViewerParams,
  ViewerParams,
  WebViewScreenParams,
} from './types';

export const ScreenNames = {
  WebViewScreen: 'Flow__Viewers/Webview',
  OldWebview: 'Flow__Viewers/OldWebview',
  PDFViewer: 'Flow__Viewers/PDFViewer',
  MediaViewer: 'Flow__Viewers/MediaViewer',
  FileViewer: 'Rezid__Viewers/FileViewer',
  FileViewerEducMaterial: 'Flow__Viewers/EducMaterial',
  MapViewer: 'Flow__Viewers/MapViewer',
} as const;

declare global {
  interface RouteParams {
    [ScreenNames.WebViewScreen]: WebViewScreenParams | undefined;
    [ScreenNames.OldWebview]: OldWebViewParams | undefined;
    [ScreenNames.FileViewer]: ViewerParams;
    [ScreenNames.FileViewerEducMaterial]: ViewerParams;
    [ScreenNames.PDFViewer]: PDFViewerParams | undefined;
    [ScreenNames.MediaViewer]: ViewerParams;
    [ScreenNames.MapViewer]: MapViewerParams | undefined;
    /**
     * This modal has no entry in `ScreenNames`, so its name must match the literal in the route
     * list.
     */
    Modal__FileDownloader: DownloaderParams | undefined;
  }
}
