import type { Clinic, PatientKind } from '../../samples/clinic.ts';
import { type Invite, inviteFees } from './invites.ts';
import type { Wish } from './wish.ts';

/** What a consultation costs in the app; none where it is paid at the clinic or by a health card. */
export function feesOf(clinic: Clinic, wish: Wish, isKnown: boolean, invite?: Invite) {
  if (wish.letter) return undefined;
  if (invite && invite.invitefeetype !== inviteFees.clinic) return invite.displayfees;
  if (!(wish.virtual ? clinic.OnlinePaywallEnabled : clinic.PhysicalPaywallEnabled)) return undefined;
  const kind = wish.virtual ? 'Online' : 'Physical';
  const patient: PatientKind = wish.seniorid ? 'Senior' : wish.pwdid ? 'Pwd' : isKnown ? 'OldPx' : 'NewPx';
  return { fee: clinic[`${kind}${patient}BookingFee`], servicecharge: clinic[`ServiceCharge${kind}${patient}Booking`] };
}
