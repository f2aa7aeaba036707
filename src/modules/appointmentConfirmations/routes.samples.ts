import { control } from '@test/control';
import type { RouteSamples } from '@test/phone/RouteSamples';

const remind = async (accountid: string, { token }: { token: string }) =>
  (await control.post<{ id: string }>(`/accounts/${accountid}/reminders/${token}`)).id;

export const samples: RouteSamples = {
  'Flow__Appointments/ApptConfirmationIntermediary': async ({ accountid, records }) => ({
    reminderid: await remind(accountid, records.waiting),
  }),
  'Flow__Appointments/ApptConfirmationCancelOrReschedule': async ({ accountid, records }) => ({
    reminderID: await remind(accountid, records.daughters),
    visit: { virtualconsult: false },
  }),
};
