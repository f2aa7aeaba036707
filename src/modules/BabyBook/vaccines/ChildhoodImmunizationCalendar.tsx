import { useNavigation } from '@react-navigation/native';
import { Platform } from 'react-native';

import { settings } from '@/core/config';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { PdfView } from '@/platform/pdf/PdfView';
import { WebPage } from '@/platform/WebPage';

import { tellFailure } from '../messages';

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
      {Platform.OS === 'ios' ? <WebPage address={uri} title={title} /> : <PdfView source={uri} onError={tellFailure} />}
    </PlainScreen>
  );
}
