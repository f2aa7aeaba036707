import type { QueuedRoute } from '@/core/navigation/queueEntry';
import { TabScreenNames } from '@/core/screenNames';

import type { ConsultationCategory } from './constants';

/** The route for notifications and links to the appointments of a patient record. `opensOn` selects the category. */
export const appointmentSelectedTab = (token: string | undefined, opensOn: ConsultationCategory): QueuedRoute => ({
  name: TabScreenNames.Doctors,
  params: {
    selectedToken: token,
    opensOn,
    screen: 'Flow__Doctors/Appointments',
    params: { fromNotif: true, selectedToken: token },
  },
});
