import { useNavigation } from '@react-navigation/native';
import { StyleSheet } from 'react-native';

import { settings } from '@/core/config';
import type { ScreenProps } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { isWebURL } from '@/core/urls';

import { FileContent, viewerBackground } from '../../content/FileContent';
import { ScreenNames } from '../../routeNames';
import { FileActions } from './FileActions';
import { PharmacyBanner } from './PharmacyBanner';
import { TransactionBanner } from './TransactionBanner';
import { useFileViewer } from './useFileViewer';

/** Shows a file that a doctor sent or that the patient uploaded, with buttons to order or book something with it. */
export function FileViewer({ route }: ScreenProps<'Rezid__Viewers/FileViewer'>) {
  const navigation = useNavigation();
  const viewer = useFileViewer(route.params);
  const { screenParams, title, loader, bannerConfig } = viewer;
  const openShareMenu = () =>
    navigation.navigate('Modal__FileDownloader', { sources: loader.sources, sourceType: loader.sourceType });
  // Ignore all links in the file, except for the link in a document's QR code.
  const handleLinkPress = (url: string) => {
    if (isDocumentVerificationURL(url)) navigation.navigate(ScreenNames.WebViewScreen, { url });
  };
  return (
    <PlainScreen
      ready
      disableScroll
      topBarType="default"
      title={title}
      {...(loader.canShare && { tailType: 'share', tailOnPress: openShareMenu })}
      showLoading={loader.isLoading}
      loadingScreenType="inner"
      mainContainerStyle={styles.body}
      lastComponent={<FileActions {...viewer} />}
      lastComponentFloating={bannerConfig.lastComponentFloating}
    >
      {bannerConfig.isBannerVisible && <PharmacyBanner />}
      {screenParams.loyaltyPoints && <TransactionBanner {...screenParams.loyaltyPoints} />}
      <FileContent loader={loader} title={title} onPressLink={handleLinkPress} />
    </PlainScreen>
  );
}

/** Documents contain a QR code with a link to a page that verifies the document. */
function isDocumentVerificationURL(url: string): boolean {
  try {
    return isWebURL(url) && new URL(url).origin === new URL(settings.qrCodeURL).origin;
  } catch {
    return false;
  }
}

const styles = StyleSheet.create({ body: { flex: 1, backgroundColor: viewerBackground } });
