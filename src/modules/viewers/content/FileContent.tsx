/*
 * Turns the current state of the `FileLoader` into what the patient sees: a notice, a password
 * form, or a viewer that suits the file. `FileContent` chooses between these, and `Viewer` then
 * picks the component for the current source. The viewers report back through `onLoad`,
 * `onLoadError` and `askForPassword` of the loader. These change the loader's state, so the result
 * of a load decides what the next render shows.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Theme } from '@/components/theme/Theme';
import { logCrash } from '@/core/logging/logging';
import { _onShouldStartLoadWithRequest } from '@/modules/modals/webView/linkRouter';
import { PdfView } from '@/platform/pdf/PdfView';
import { Video } from '@/platform/video/Video';
import { WebPage } from '@/platform/web/WebPage';

import { ZoomableImage } from '../components/ZoomableImage';
import { getViewerType } from './getViewerType';
import { LoadFailure, PasswordPanel, UnsupportedFile } from './notices';
import type { Source } from './sources';
import type { FileLoader } from './useFileLoader';

type Props = {
  loader: FileLoader;
  title: string;
  onPressLink?: (url: string) => void;
  /** Shown if the app can't show the file. */
  fileDetailsPanel?: ReactNode;
};

export const viewerBackground = Theme.Colors.brand.gray400;

/** Shows a file, or a message if the file can't be shown. */
export function FileContent(props: Props) {
  const { loader, fileDetailsPanel } = props;
  const { screenState, source, uploadid, sourceType } = loader;
  if (screenState === 'UNSUPPORTED') return <UnsupportedFile loader={loader}>{fileDetailsPanel}</UnsupportedFile>;
  if (screenState === 'PASSWORD_REQUIRED') return <PasswordPanel onSubmit={loader.submitPassword} />;
  // The viewer and the error message can be on the screen together: a slow file stays mounted and
  // keeps loading behind `LoadFailure`, which therefore has to come second. The key contains the
  // source type, so a change from "remote" to "local" mounts a new viewer instead of handing the
  // new URL to one that has already failed.
  return (
    <>
      {loader.shouldRenderViewer && source && <Viewer key={`${uploadid} ${sourceType}`} {...props} source={source} />}
      {loader.hasFailed && <LoadFailure onReload={loader.reload} backgroundColor={viewerBackground} />}
    </>
  );
}

/** Space for the buttons and banners that lie over the file. */
const margins = { top: 40, bottom: 90 };

const minPDFScale = 0.4;

/**
 * Errors can arrive as an `Error` or as any other value. Without a `message`, the value itself is
 * turned into text, so the string "Password required" matches, and `undefined` doesn't.
 */
const isPasswordError = (error: unknown) => /password/i.test(String((error as Error | undefined)?.message ?? error));

function Viewer({ loader, source, title, onPressLink }: Props & { source: Source }) {
  const { uri, html, isWebView } = source;
  const { onLoad } = loader;
  // After `onLoadError`, the loader waits a moment and then shows the next source, or an error if
  // there is none.
  const handleError = (logTag: string, error: unknown) => {
    logCrash(logTag)(error);
    loader.onLoadError();
  };
  const handleMediaError = (error: unknown) => handleError('MediaFailure', error);
  // A missing or wrong password isn't a failed load: it isn't logged as a crash, and the loader
  // stays with the same source. `askForPassword` also clears the previous password.
  const handlePDFError = (error: unknown) => {
    if (isPasswordError(error)) loader.askForPassword();
    else handleError('PDFViewer', error);
  };

  // The choice depends on the source as well as on the file. On iOS, a PDF with a web URL is shown
  // by `WebPage`, but with any other URI by `PdfView`, unless `isWebView` is set.
  switch (getViewerType(loader.uploadid, source)) {
    case 'image':
      return <ZoomableImage uri={uri} onLoad={onLoad} onError={handleMediaError} />;
    case 'video':
      return (
        <View style={[styles.fill, styles.video]}>
          <Video uri={uri} onLoad={onLoad} onError={handleMediaError} />
        </View>
      );
    case 'pdf':
      return (
        <View style={styles.fill}>
          <PdfView
            source={uri}
            password={loader.password}
            minScale={minPDFScale}
            margins={margins}
            onLoad={onLoad}
            onError={handlePDFError}
            onPressLink={onPressLink}
          />
        </View>
      );
    default:
      return (
        <View style={[styles.fill, isWebView ? styles.webPage : styles.document]}>
          <WebPage
            url={html ? '' : uri}
            html={html}
            title={title}
            shouldLoad={_onShouldStartLoadWithRequest({
              // This handler only logs. Unlike `onError` below, it doesn't make the loader move on
              // to another source.
              logOnError: ({ nativeEvent }) => logCrash('WebView')(nativeEvent),
            })}
            onLoad={onLoad}
            onError={({ nativeEvent }) => handleError('WebView', nativeEvent)}
          />
        </View>
      );
  }
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  // Keeps the controls of the video above the order button.
  video: { marginBottom: margins.bottom },
  webPage: { backgroundColor: 'white', paddingVertical: 10 },
  document: { paddingTop: margins.top, paddingBottom: margins.bottom },
});
