import type { Entry } from '@/core/navigation/queueEntry';
import { TabScreenNames } from '@/core/screenNames';

/** Screens to which both notifications and links lead. */

export const appointmentsOf = (token: string): Entry => ({
  name: TabScreenNames.Doctors,
  params: {
    selectedToken: token,
    screen: 'Flow__Doctors/Appointments',
    params: { fromNotif: true, selectedToken: token },
  },
});

export const reminder = (reminderid: unknown): Entry => ({
  name: 'Flow__Appointments/ApptConfirmationIntermediary',
  params: { reminderid },
  merge: true,
});

export const loyaltyPoints: Entry = { name: 'Flow__VXWallet/LoyaltyDashboard', merge: true };
