import type { QueuedRoute } from '@/core/navigation/queuedRoute';
import { TabScreenNames } from '@/core/screenNames';

import type { ConsultationCategory } from './constants';

/**
 * Creates the route to the appointments of a patient record (a patient's data at one doctor), for notifications and
 * links. The screen first shows the appointments of `initialCategory`.
 */
export const appointmentSelectedTab = (
  token: string | undefined,
  initialCategory: ConsultationCategory,
): QueuedRoute => ({
  name: TabScreenNames.Doctors,
  params: {
    selectedToken: token,
    opensOn: initialCategory,
    screen: 'Flow__Doctors/Appointments',
    // When the tab opens the screen, the screen receives these params and the params of the tab.
    params: { fromNotif: true, selectedToken: token },
  },
});
