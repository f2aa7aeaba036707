import { useNavigation } from '@react-navigation/native';
import { Platform, StyleSheet, View } from 'react-native';

import { LoadingOrError } from '@/components/widgets/notes/LoadingOrError';
import { settings } from '@/core/config';
import { useReloadOnError } from '@/core/reading/useReloadOnError';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { PdfView } from '@/platform/pdf/PdfView';
import { WebPage } from '@/platform/web/WebPage';

const title = 'Childhood Immunization Calendar';

export function ChildhoodImmunizationCalendar() {
  const navigation = useNavigation();
  const calendarUrl = settings.immunizationCalendarURL;
  const openShareModal = () =>
    navigation.navigate('Modal__FileDownloader', { sources: { pdf: { uri: calendarUrl } }, sourceType: 'pdf' });
  return (
    <PlainScreen
      ready
      disableScroll
      topBarType="default"
      headType="chevron"
      title={title}
      tailType="share"
      tailOnPress={openShareModal}
    >
      {/* The calendar is a PDF file. Web views on iOS can show PDF files, but other platforms need `PdfView`. */}
      {Platform.OS === 'ios' ? <WebPage url={calendarUrl} title={title} /> : <PdfCalendar url={calendarUrl} />}
    </PlainScreen>
  );
}

function PdfCalendar({ url }: { url: string }) {
  // `hasFailed` stays true during an automatic retry, so the error message covers the PDF until it has loaded.
  const { shouldRenderContent: shouldRenderPdf, hasFailed, reload, onLoad, onError } = useReloadOnError();
  // An automatic retry downloads the file again, because the cached copy may be damaged.
  const canUseCache = !hasFailed;
  return (
    <>
      {shouldRenderPdf && <PdfView source={url} canUseCache={canUseCache} onLoad={onLoad} onError={onError} />}
      {hasFailed && (
        <View style={styles.errorOverlay}>
          <LoadingOrError contentName="The calendar" hasFailed onRetry={reload} />
        </View>
      )}
    </>
  );
}

const styles = StyleSheet.create({ errorOverlay: { ...StyleSheet.absoluteFill, backgroundColor: 'white' } });
