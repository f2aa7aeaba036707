import { Theme } from '@/components/theme/Theme';
import type { AppointmentStatus } from '@/modules/appointments/constants';
import { getDisplayStatus } from '@/modules/appointments/groups/stages';
import type { AppointmentRecord } from '@/modules/appointments/types';

const { crimson, gray400, mountainGreen } = Theme.Colors.brand;
const invitationBlue = '#808AFE';

const createBadge = (badgeTitle: string, badgeBackgroundColor: string) => ({ badgeTitle, badgeBackgroundColor });

const unknownBadge = createBadge('Unknown', mountainGreen);
const pendingBadge = createBadge('Pending', gray400);
const declinedBadge = createBadge('Declined', gray400);
const cancelledBadge = createBadge('Cancelled', gray400);
const confirmedBadge = createBadge('Confirmed', mountainGreen);
const ongoingBadge = createBadge('Ongoing', mountainGreen);
const skippedBadge = createBadge('Skipped', crimson);

const badges: Record<AppointmentStatus, ReturnType<typeof createBadge>> = {
  __invitetoken: createBadge('Invitation', invitationBlue),
  payment: createBadge('Unpaid', gray400),
  Pending: pendingBadge,
  loapending: pendingBadge,
  Denied: declinedBadge,
  reject: declinedBadge,
  loareject: declinedBadge,
  cancelled: cancelledBadge,
  autocancelled: cancelledBadge,
  __apptConfirmation_pending: createBadge('RESPONSE REQUIRED', crimson),
  __apptConfirmation_confirmed: confirmedBadge,
  __apptConfirmation_moved: createBadge('Rescheduled', gray400),
  Queued: confirmedBadge,
  Serving: ongoingBadge,
  Complete: createBadge('Completed', mountainGreen),
  NoShow: skippedBadge,
  Skip: skippedBadge,
  Cancel: createBadge('Cancelled', crimson),
  voided: unknownBadge,
  Accept: unknownBadge,
  verify: unknownBadge,
};

export function getStatusConfig(hasOngoingCall: boolean, appointment?: AppointmentRecord | null) {
  if (hasOngoingCall) return ongoingBadge;
  const status = appointment && getDisplayStatus(appointment);
  if (!status) return unknownBadge;
  const isWaitingForInsurer = status === 'loapending';
  const isPending = status === 'Pending' || isWaitingForInsurer;
  const isMissingDetails = isPending && appointment.__category === 'action_required';
  return isMissingDetails ? createBadge('INCOMPLETE', crimson) : badges[status];
}
