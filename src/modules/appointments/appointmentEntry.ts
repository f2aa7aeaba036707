import type { Entry } from '@/core/navigation/queueEntry';
import { TabScreenNames } from '@/core/screenNames';

import type { ConsultationCategory } from './constants';

/** Leads from a notification or a link to a patient record's appointments, and to the kind that it tells of. */
export const appointmentSelectedTab = (token: string | undefined, opensOn: ConsultationCategory): Entry => ({
  name: TabScreenNames.Doctors,
  params: {
    selectedToken: token,
    opensOn,
    screen: 'Flow__Doctors/Appointments',
    params: { fromNotif: true, selectedToken: token },
  },
});
