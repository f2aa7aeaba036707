import { Theme } from '@/components/theme/Theme';
import type { AppointmentRecord } from '@/modules/appointments/types';

const { crimson, gray400, mountainGreen } = Theme.Colors.brand;
const invitationBlue = '#808AFE';

const badge = (badgeTitle: string, badgeBackgroundColor: string) => ({ badgeTitle, badgeBackgroundColor });

type Badges = Record<string, ReturnType<typeof badge>>;

const ofRequests: Badges = {
  payment: badge('Unpaid', gray400),
  Denied: badge('Declined', gray400),
  reject: badge('Declined', gray400),
  cancelled: badge('Cancelled', gray400),
  autocancelled: badge('Cancelled', gray400),
};

const ongoing = badge('Ongoing', mountainGreen);

const ofAppointments: Badges = {
  __apptConfirmation_pending: badge('RESPONSE REQUIRED', crimson),
  __apptConfirmation_confirmed: badge('Confirmed', mountainGreen),
  Queued: badge('Confirmed', mountainGreen),
  Complete: badge('Completed', mountainGreen),
  Serving: ongoing,
  NoShow: badge('Skipped', crimson),
  Skip: badge('Skipped', crimson),
  Cancel: badge('Cancelled', crimson),
};

function effectiveStatus({ confirmationstatus, status }: AppointmentRecord): string {
  if (confirmationstatus === 0) return '__apptConfirmation_pending';
  if (confirmationstatus === 1 || confirmationstatus === 4) return '__apptConfirmation_confirmed';
  return String(status);
}

export function getStatusConfig(hasOngoingCall: boolean, appointment?: AppointmentRecord | null) {
  if (appointment?.invitetoken) return badge('Invitation', invitationBlue);
  const status = appointment ? effectiveStatus(appointment) : '';
  const category = appointment?.__category;
  if (category === 'action_required' && ['Pending', 'loapending'].includes(status)) return badge('INCOMPLETE', crimson);
  if (category === 'action_required' || category === 'pending' || category === 'declined')
    return ofRequests[status] ?? badge('Pending', gray400);
  return hasOngoingCall ? ongoing : (ofAppointments[status] ?? badge('Unknown', mountainGreen));
}
