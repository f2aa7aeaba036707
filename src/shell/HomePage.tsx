import { PlainScreen } from '@/core/screen/PlainScreen';
import { AppointmentsFetcher } from '@/modules/appointments/AppointmentsFetcher';

import { CodePushSyncRenderlessComponent } from './flags/CodePushSyncRenderlessComponent';
import { HomeList } from './home/HomeList';
import { SupportWarning } from './support/SupportWarning';
import { NewVersion } from './version/NewVersion';

/** Where the signed-in app lands. */
export function HomePage() {
  return (
    <PlainScreen title="Tessaline" showHead={false} tailType="settings" topBarType="default" ready disableScroll>
      <AppointmentsFetcher />
      <CodePushSyncRenderlessComponent />
      <NewVersion />
      <SupportWarning />
      <HomeList />
    </PlainScreen>
  );
}
