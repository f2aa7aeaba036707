import { PlainScreen } from '@/core/screen/PlainScreen';
import { SupportWarning } from '@/core/support/SupportWarning';
import { CodePushSyncRenderlessComponent } from '@/core/version/CodePushSyncRenderlessComponent';
import { NewVersion } from '@/core/version/NewVersion';
import { AppointmentsFetcher } from '@/modules/appointments/AppointmentsFetcher';

import { HomeLinks } from './home/HomeLinks';
import { HomeList } from './home/HomeList';

/** Where the signed-in app lands. */
export function HomePage() {
  return (
    <PlainScreen title="Tessaline" showHead={false} tailType="settings" topBarType="default" ready disableScroll>
      <AppointmentsFetcher />
      <CodePushSyncRenderlessComponent />
      <NewVersion />
      <SupportWarning />
      <HomeLinks />
      <HomeList />
    </PlainScreen>
  );
}
