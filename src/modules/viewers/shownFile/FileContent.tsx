/*
 * Turns the state of a `ShownFile` into what is on the screen: a notice, a password panel, or the
 * viewer that `viewerOf` picks for the current source. The viewers report back through the
 * callbacks of `file`, which change that state and so decide what is drawn next. A failure message
 * can be drawn together with a viewer that is still loading.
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
import type { Source } from './constants';
import { LoadFailure, PasswordPanel, Unsupported } from './notices';
import type { ShownFile } from './useShownFile';
import { viewerOf } from './viewerOf';

type Props = {
  file: ShownFile;
  title: string;
  onPressLink?: (address: string) => void;
  /** Told of a file that can't be shown. */
  facts?: ReactNode;
};

export const backdrop = Theme.Colors.brand.gray400;

/** The file, or what stands in its place. */
export function FileContent(props: Props) {
  // The first two states return early, so no viewer is mounted in them. Further down, the key
  // holds the source type: going from 'remote' to 'params' mounts a new viewer instead of reusing
  // the failed one.
  const { file } = props;
  if (file.screenState === 'UNSUPPORTED') return <Unsupported file={file}>{props.facts}</Unsupported>;
  if (file.screenState === 'PASSWORD_REQUIRED') return <PasswordPanel onSubmit={file.submitPassword} />;
  return (
    <>
      {file.isDrawn && file.source && (
        <Viewer key={`${file.uploadid} ${file.sourceType}`} {...props} source={file.source} />
      )}
      {file.hasFailed && <LoadFailure onReload={file.reload} backgroundColor={backdrop} />}
    </>
  );
}

const margins = { top: 40, bottom: 90 };

/**
 * Accepts an error, a plain string or nothing at all. A message 'Password required' gives true,
 * and undefined becomes the text 'undefined' and gives false.
 */
const asksForPassword = (failure: unknown) =>
  /password/i.test(String((failure as Error | undefined)?.message ?? failure));

function Viewer({ file, source, title, onPressLink }: Props & { source: Source }) {
  const { uri, html, isWebView } = source;
  const { onLoad } = file;
  // Logs the failure under the viewer's tag, then lets `onLoadError` go on to the next address
  // after its pause.
  const failed = (tag: string) => (failure: unknown) => {
    logCrash(tag)(failure);
    file.onLoadError();
  };

  switch (viewerOf(file.uploadid, source)) {
    case 'image':
      return <ZoomableImage uri={uri} onLoad={onLoad} onError={failed('MediaFailure')} />;
    case 'video':
      return (
        <View style={[styles.fill, styles.video]}>
          <Video uri={uri} onLoad={onLoad} onError={failed('MediaFailure')} />
        </View>
      );
    // A failure about a password doesn't use up the address: `askForPassword` drops the old
    // password and shows the panel. `submitPassword` then sets the state to loading, which mounts
    // this viewer again with the new password.
    case 'pdf':
      return (
        <View style={styles.fill}>
          <PdfView
            {...{ margins, onLoad, onPressLink }}
            source={uri}
            password={file.password}
            minScale={0.4}
            onError={(failure) => (asksForPassword(failure) ? file.askForPassword() : failed('PDFViewer')(failure))}
          />
        </View>
      );
    // If there is HTML, the address is left empty so that only the HTML is shown.
    default:
      return (
        <View style={[styles.fill, isWebView ? styles.page : styles.document]}>
          <WebPage
            {...{ title, html, onLoad }}
            address={html ? '' : uri}
            shouldLoad={_onShouldStartLoadWithRequest({
              // Failures reported here are only logged. Those that reach `onError` below also move
              // on to the next address.
              logOnError: ({ nativeEvent }) => logCrash('WebView')(nativeEvent),
            })}
            onError={({ nativeEvent }) => failed('WebView')(nativeEvent)}
          />
        </View>
      );
  }
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  // Its controls stay clear of a floating button.
  video: { marginBottom: margins.bottom },
  page: { backgroundColor: 'white', paddingVertical: 10 },
  document: { paddingTop: margins.top, paddingBottom: margins.bottom },
});
