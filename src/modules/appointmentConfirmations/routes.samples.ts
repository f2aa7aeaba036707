import type { RouteSamples } from '@test/phone/RouteSamples';
import { sandbox } from '@test/sandbox';

async function createReminder(accountid: string, { token }: { token: string }) {
  const { id } = await sandbox.post<{ id: string }>(`/accounts/${accountid}/reminders/${token}`);
  return id;
}

export const samples: RouteSamples = {
  'Flow__Appointments/ApptConfirmationIntermediary': async ({ accountid, records }) => ({
    reminderid: await createReminder(accountid, records.waiting),
  }),
  'Flow__Appointments/ApptConfirmationCancelOrReschedule': async ({ accountid, records }) => ({
    reminderID: await createReminder(accountid, records.daughters),
    visit: { virtualconsult: false },
  }),
};
