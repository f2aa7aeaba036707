import { AnalyticsScreenIDProvider } from '@/core/logging/screenID';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { AnalyticsScreenIDs } from '@/core/screenNames';

import { FindADoctorV2 } from '../components/home/FindADoctorV2';

/** Shows the directory's home page in front of the main tabs. The Doctors tab contains the same page. */
export const FindADoctorScreen = () => (
  <PlainScreen title="Search" tailType="bookmark" topBarType="default" ready disableScroll>
    <AnalyticsScreenIDProvider screenID={AnalyticsScreenIDs.FindADoctor}>
      <FindADoctorV2 />
    </AnalyticsScreenIDProvider>
  </PlainScreen>
);
