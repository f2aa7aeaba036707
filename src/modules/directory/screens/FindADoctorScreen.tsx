import { AnalyticsScreenIDProvider } from '@/core/logging/screenID';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { AnalyticsScreenIDs } from '@/core/screenNames';

import { FindADoctorV2 } from '../components/home/FindADoctorV2';

/** The directory's home as a screen of its own; the Doctors tab shows it too. */
export const FindADoctorScreen = () => (
  <PlainScreen title="Search" tailType="bookmark" topBarType="default" ready disableScroll>
    <AnalyticsScreenIDProvider screenID={AnalyticsScreenIDs.FindADoctor}>
      <FindADoctorV2 />
    </AnalyticsScreenIDProvider>
  </PlainScreen>
);
