import { Theme } from '@/components/theme/Theme';
import type { AppointmentStatus } from '@/modules/appointments/constants';
import { getDisplayStatus } from '@/modules/appointments/groups/stages';
import type { AppointmentRecord } from '@/modules/appointments/types';

const { crimson, gray400, mountainGreen } = Theme.Colors.brand;
const invitationBlue = '#808AFE';

const badge = (badgeTitle: string, badgeBackgroundColor: string) => ({ badgeTitle, badgeBackgroundColor });

const unknown = badge('Unknown', mountainGreen);
const pending = badge('Pending', gray400);
const declined = badge('Declined', gray400);
const cancelled = badge('Cancelled', gray400);
const confirmed = badge('Confirmed', mountainGreen);
const ongoing = badge('Ongoing', mountainGreen);
const skipped = badge('Skipped', crimson);

const badges: Record<AppointmentStatus, ReturnType<typeof badge>> = {
  __invitetoken: badge('Invitation', invitationBlue),
  payment: badge('Unpaid', gray400),
  Pending: pending,
  loapending: pending,
  Denied: declined,
  reject: declined,
  loareject: declined,
  cancelled,
  autocancelled: cancelled,
  __apptConfirmation_pending: badge('RESPONSE REQUIRED', crimson),
  __apptConfirmation_confirmed: confirmed,
  __apptConfirmation_moved: badge('Rescheduled', gray400),
  Queued: confirmed,
  Serving: ongoing,
  Complete: badge('Completed', mountainGreen),
  NoShow: skipped,
  Skip: skipped,
  Cancel: badge('Cancelled', crimson),
  voided: unknown,
  Accept: unknown,
  verify: unknown,
};

export function getStatusConfig(hasOngoingCall: boolean, appointment?: AppointmentRecord | null) {
  if (hasOngoingCall) return ongoing;
  const status = appointment && getDisplayStatus(appointment);
  const lacksDetails =
    appointment?.__category === 'action_required' && (status === 'Pending' || status === 'loapending');
  return lacksDetails ? badge('INCOMPLETE', crimson) : status ? badges[status] : unknown;
}
