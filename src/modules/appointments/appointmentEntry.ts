import type { Entry } from '@/core/navigation/queueEntry';
import { TabScreenNames } from '@/core/screenNames';

/** Leads from a notification or a link to a patient record's appointments. */
export const appointmentSelectedTab = (token: string): Entry => ({
  name: TabScreenNames.Doctors,
  params: {
    selectedToken: token,
    screen: 'Flow__Doctors/Appointments',
    params: { fromNotif: true, selectedToken: token },
  },
});
