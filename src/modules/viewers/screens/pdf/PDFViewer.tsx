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
import { hasRedeemable } from '@/modules/wallet/coupons';
import { systemName } from '@/platform/device/device';
import { PdfView } from '@/platform/pdf/PdfView';
import { WebPage } from '@/platform/web/WebPage';

import { AndroidBottomSheet } from '../../components/AndroidBottomSheet';
import { OrderButton } from '../../orderButton/OrderButton';
import { LoadFailure } from '../../shownFile/notices';
import type { PDFViewerParams } from '../../types';
import { usePDFActions } from './usePDFActions';

const { gray50 } = Theme.Colors.brand;

const title = systemName === 'ios' ? 'Showing PDF' : 'Viewing PDF';

/** One PDF: from the web, from the phone, or one that comes with the app. */
export function PDFViewer({ route: { params = {} } }: ScreenProps<'Flow__Viewers/PDFViewer'>) {
  const navigation = useNavigation();
  const { url, pagetype, uploadid, token, coupons, sender = 'patient' } = params;
  const { openActions, sheet } = usePDFActions(params);
  const open = useEffectEvent(() => (url ? countView(params) : navigation.goBack()));
  useEffect(() => open(), []);

  if (!url) return null;
  return (
    <>
      <PlainScreen
        ready
        disableScroll
        topBarType="default"
        title={title}
        tailType="share"
        tailOnPress={openActions}
        lastComponent={
          <OrderButton {...{ pagetype, uploadid, token, coupons, sender }} isNavigationPush={params.navigationPush} />
        }
        lastComponentFloating={false}
      >
        <Document key={url} url={url} details={{ url, uploadid, token, pagetype }} />
      </PlainScreen>
      <AndroidBottomSheet {...sheet} />
    </>
  );
}

function Document({ url, details }: { url: string | number; details: object }) {
  const { isLoading, shouldRender, hasFailed, reload, onLoad, onError } = useReloadOnError();
  const report = (message: string, failure: unknown) => {
    // A link that fails doesn't take away the pages.
    if (isLoading || hasFailed) onError();
    logCrash('PDFVIEWER', message)(failure, details);
  };
  const logOnError = ({ nativeEvent }: { nativeEvent: unknown }) => report('WebView', nativeEvent);

  return (
    <View style={styles.area}>
      {!shouldRender ? null : systemName === 'ios' && typeof url === 'string' && isWebURL(url) ? (
        <WebPage
          address={url}
          title={title}
          shouldLoad={_onShouldStartLoadWithRequest({ logOnError })}
          onLoad={onLoad}
          onError={logOnError}
        />
      ) : (
        <PdfView source={url} onLoad={onLoad} onError={(failure) => report('', failure)} />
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

function countView({ uploadid, token = '', pagetype, coupons }: PDFViewerParams) {
  if (!uploadid) return;
  const overall = `_${token}__${uploadid}`;
  logEvent('PrescriptionView_UploadID')({ token: `_${token}`, uploadid: `_${uploadid}` });
  if (pagetype === PageTypes.labtest) logEvent('FileView__LabTest')({ overall });
  if (hasRedeemable(coupons)) logEvent('FileView__Coupons')({ overall });
}

const styles = StyleSheet.create({
  area: { flex: 1, backgroundColor: gray50 },
  spinner: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
});
