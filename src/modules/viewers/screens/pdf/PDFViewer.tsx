/*
 * Shows one document with a share button that opens a list of actions, and with an order button
 * below. On mount, the screen logs a view, or goes back if it has no URL. `Document` chooses
 * between a web page and the PDF component and passes their load and error events to the reload
 * hook. The flags from that hook then decide whether the content, the spinner or the failure
 * message is visible.
 */
import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';
import { StyleSheet, View } from 'react-native';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { Theme } from '@/components/theme/Theme';
import { logCrash, logEvent } from '@/core/logging/logging';
import type { ScreenProps } from '@/core/navigation/Route';
import { useReloadOnError } from '@/core/reading/useReloadOnError';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { isWebURL } from '@/core/urls';
import { PageTypes } from '@/modules/files/kinds';
import { _onShouldStartLoadWithRequest } from '@/modules/modals/webView/linkRouter';
import { hasRedeemable } from '@/modules/wallet/programmeCoupons';
import { systemName } from '@/platform/device/device';
import { PdfView } from '@/platform/pdf/PdfView';
import { WebPage } from '@/platform/web/WebPage';

import { AndroidBottomSheet } from '../../components/AndroidBottomSheet';
import { LoadFailure } from '../../content/notices';
import { OrderButton } from '../../orderButton/OrderButton';
import type { PDFViewerParams } from '../../types';
import { usePDFActions } from './usePDFActions';

const { gray50 } = Theme.Colors.brand;

const title = systemName === 'ios' ? 'Showing PDF' : 'Viewing PDF';

/** Shows a PDF from the web, from the phone, or from the app itself. */
export function PDFViewer({ route: { params = {} } }: ScreenProps<'Flow__Viewers/PDFViewer'>) {
  const navigation = useNavigation();
  const { url, pagetype, uploadid, token, coupons, sender = 'patient' } = params;
  const { toggleActionSheet, sheetProps } = usePDFActions(params);
  // As an effect event, this reads the current params although the effect has no dependencies. A
  // view is therefore logged once per mount and not again when the params change.
  const handleMount = useEffectEvent(() => {
    if (url) logView(params);
    else navigation.goBack();
  });
  useEffect(() => handleMount(), []);

  // This return must stay below the hooks, because React needs the same hooks in each render. The
  // effect still runs after an empty render and closes the screen.
  if (!url) return null;
  // The `key` on `Document` mounts it anew for a different URL, so loading and error flags from
  // the previous document don't carry over.
  return (
    <>
      <PlainScreen
        ready
        disableScroll
        topBarType="default"
        title={title}
        tailType="share"
        tailOnPress={toggleActionSheet}
        lastComponent={
          <OrderButton
            pagetype={pagetype}
            uploadid={uploadid}
            token={token}
            coupons={coupons}
            sender={sender}
            isNavigationPush={params.navigationPush}
          />
        }
        lastComponentFloating={false}
      >
        <Document key={url} url={url} fileDetails={{ url, uploadid, token, pagetype }} />
      </PlainScreen>
      <AndroidBottomSheet {...sheetProps} />
    </>
  );
}

type DocumentProps = {
  /**
   * A number stands for a document that is part of the app, and a string for a web or local URL.
   */
  url: string | number;
  /** Added to crash reports. */
  fileDetails: object;
};

function Document({ url, fileDetails }: DocumentProps) {
  const { isLoading, shouldRenderContent, hasFailed, reload, onLoad, onError } = useReloadOnError();
  // Logs the error in either case. If an automatic retry fails, `hasFailed` is still true, so the
  // document doesn't count as loaded and the hook hears of the new failure.
  const handleError = (error: unknown, message: string) => {
    // After the document has loaded, only a link in the document can cause an error. The document stays visible then.
    const isLoaded = !isLoading && !hasFailed;
    if (!isLoaded) onError();
    logCrash('PDFVIEWER', message)(error, fileDetails);
  };
  // Also given to the link check below, which is how an error from a link can arrive after the
  // page has loaded.
  const handlePageError = ({ nativeEvent }: { nativeEvent: unknown }) => handleError(nativeEvent, 'WebView');
  // On iOS, the web view can show a PDF from its web URL.
  const pageURL = systemName === 'ios' && typeof url === 'string' && isWebURL(url) ? url : undefined;

  // At most one of the two document components renders. Local files, numbers and, outside iOS, web
  // URLs all go to `PdfView`.
  return (
    <View style={styles.document}>
      {shouldRenderContent && pageURL && (
        <WebPage
          url={pageURL}
          title={title}
          shouldLoad={_onShouldStartLoadWithRequest({ logOnError: handlePageError })}
          onLoad={onLoad}
          onError={handlePageError}
        />
      )}
      {shouldRenderContent && !pageURL && (
        <PdfView source={url} onLoad={onLoad} onError={(error) => handleError(error, '')} />
      )}
      {isLoading && (
        <View style={styles.spinner}>
          <ActivityIndicator showLogo={false} size="large" />
        </View>
      )}
      {hasFailed && <LoadFailure onReload={reload} backgroundColor={gray50} />}
    </View>
  );
}

/**
 * Logs nothing without an upload id. The last two events are independent of each other, so a lab
 * test with a redeemable coupon logs three in total. For token "t1" and id "f.pdf", `overall` is
 * "_t1__f.pdf".
 */
function logView({ uploadid, token = '', pagetype, coupons }: PDFViewerParams) {
  if (!uploadid) return;
  const overall = `_${token}__${uploadid}`;
  logEvent('PrescriptionView_UploadID')({ token: `_${token}`, uploadid: `_${uploadid}` });
  if (pagetype === PageTypes.labtest) logEvent('FileView__LabTest')({ overall });
  if (hasRedeemable(coupons)) logEvent('FileView__Coupons')({ overall });
}

const styles = StyleSheet.create({
  document: { flex: 1, backgroundColor: gray50 },
  spinner: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
});
