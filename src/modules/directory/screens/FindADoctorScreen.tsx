import { AnalyticsScreenIDProvider } from '@/core/logging/screenID';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { AnalyticsScreenIDs } from '@/core/screenNames';

import { FindADoctorV2 } from '../components/home/FindADoctorV2';

/** The directory's home screen outside of the tabs. The Doctors tab has the same content on one of its pages. */
export const FindADoctorScreen = () => (
  <PlainScreen title="Search" tailType="bookmark" topBarType="default" ready disableScroll>
    <AnalyticsScreenIDProvider screenID={AnalyticsScreenIDs.FindADoctor}>
      <FindADoctorV2 />
    </AnalyticsScreenIDProvider>
  </PlainScreen>
);
