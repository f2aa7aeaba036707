import type { QueuedRoute } from '@/core/navigation/queuedRoute';
import { TabScreenNames } from '@/core/screenNames';

import type { ConsultationCategory } from './constants';

/** Creates the route to the appointments of a patient record (a patient's data at one doctor). */
export const appointmentSelectedTab = (
  token: string | undefined,
  initialCategory: ConsultationCategory,
): QueuedRoute => ({
  name: TabScreenNames.Doctors,
  params: {
    selectedToken: token,
    opensOn: initialCategory,
    screen: 'Flow__Doctors/Appointments',
    params: { fromNotif: true, selectedToken: token },
  },
});
