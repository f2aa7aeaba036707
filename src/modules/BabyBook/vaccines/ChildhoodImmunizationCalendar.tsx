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
  const uri = settings.immunizationCalendarURL;
  const share = () => navigation.navigate('Modal__FileDownloader', { sources: { pdf: { uri } }, sourceType: 'pdf' });
  return (
    <PlainScreen
      ready
      disableScroll
      topBarType="default"
      headType="chevron"
      title={title}
      tailType="share"
      tailOnPress={share}
    >
      {Platform.OS === 'ios' ? <WebPage address={uri} title={title} /> : <Pages uri={uri} />}
    </PlainScreen>
  );
}

function Pages({ uri }: { uri: string }) {
  const { shouldRender, hasFailed, reload, onLoad, onError } = useReloadOnError();
  return (
    <>
      {/* A copy that can't be shown is fetched anew. */}
      {shouldRender && <PdfView source={uri} mayBeOld={!hasFailed} {...{ onLoad, onError }} />}
      {hasFailed && (
        <View style={styles.inFront}>
          <LoadingOrError contentName="The calendar" hasFailed onRetry={reload} />
        </View>
      )}
    </>
  );
}

const styles = StyleSheet.create({ inFront: { ...StyleSheet.absoluteFill, backgroundColor: 'white' } });
