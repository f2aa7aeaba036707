import type { QueuedRoute } from '@/core/navigation/queuedRoute';
import { TabScreenNames } from '@/core/screenNames';

import type { ConsultationCategory } from './constants';

/**
 * Creates the route to the appointments of a patient record (a patient's data at one doctor), for notifications and
 * links. `opensOn` is the group of appointments that the screen shows first.
 */
export const appointmentSelectedTab = (token: string | undefined, opensOn: ConsultationCategory): QueuedRoute => ({
  name: TabScreenNames.Doctors,
  params: {
    selectedToken: token,
    opensOn,
    screen: 'Flow__Doctors/Appointments',
    params: { fromNotif: true, selectedToken: token },
  },
});
