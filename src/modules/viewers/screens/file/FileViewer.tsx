import { useNavigation } from '@react-navigation/native';
import { StyleSheet } from 'react-native';

import { settings } from '@/core/config';
import type { ScreenProps } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { isWebURL } from '@/core/urls';

import { ScreenNames } from '../../routeNames';
import { backdrop, FileContent } from '../../shownFile/FileContent';
import { FileActions } from './FileActions';
import { PharmacyBanner } from './PharmacyBanner';
import { TransactionBanner } from './TransactionBanner';
import { useFileViewer } from './useFileViewer';

/** One file that a doctor sent or that was uploaded, with what can be done with it. */
export function FileViewer({ route }: ScreenProps<'Rezid__Viewers/FileViewer'>) {
  const navigation = useNavigation();
  const viewer = useFileViewer(route.params);
  const { screenParams, title, file, bannerConfig } = viewer;
  const share = () =>
    navigation.navigate('Modal__FileDownloader', { sources: file.sources, sourceType: file.sourceType });
  const followLink = (url: string) => isQRCodeLink(url) && navigation.navigate(ScreenNames.WebViewScreen, { url });
  return (
    <PlainScreen
      ready
      disableScroll
      topBarType="default"
      title={title}
      {...(file.canShare && { tailType: 'share', tailOnPress: share })}
      showLoading={file.isLoading}
      loadingScreenType="inner"
      mainContainerStyle={styles.body}
      lastComponent={<FileActions {...viewer} />}
      lastComponentFloating={bannerConfig.lastComponentFloating}
    >
      {bannerConfig.isBannerVisible && <PharmacyBanner />}
      {screenParams.loyaltyPoints && <TransactionBanner {...screenParams.loyaltyPoints} />}
      <FileContent file={file} title={title} onPressLink={followLink} />
    </PlainScreen>
  );
}

/** The code by which a document is verified is the only link that is followed. */
function isQRCodeLink(url: string): boolean {
  try {
    return isWebURL(url) && new URL(url).origin === new URL(settings.qrCodeURL).origin;
  } catch {
    return false;
  }
}

const styles = StyleSheet.create({ body: { flex: 1, backgroundColor: backdrop } });
