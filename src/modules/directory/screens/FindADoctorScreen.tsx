import { AnalyticsScreenIDProvider } from '@/core/logging/screenID';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { AnalyticsScreenIDs } from '@/core/screenNames';

import { FindADoctorV2 } from '../components/home/FindADoctorV2';

/** Opens the directory's home screen in front of the main tabs. The Doctors tab also has a page with this content. */
export const FindADoctorScreen = () => (
  <PlainScreen title="Search" tailType="bookmark" topBarType="default" ready disableScroll>
    <AnalyticsScreenIDProvider screenID={AnalyticsScreenIDs.FindADoctor}>
      <FindADoctorV2 />
    </AnalyticsScreenIDProvider>
  </PlainScreen>
);
