import type { TextClass } from '@/components/text/textClasses';
import type { AppointmentStatus } from '@/modules/appointments/constants';

type Look = [words: string, color: TextClass];

const accepted: Look = ['Request Accepted', 'green'];
const cancelled: Look = ['Cancelled', 'gray400'];
const declined: Look = ['Declined', 'gray400'];
const skipped: Look = ['Skipped', 'gray400'];

/** How an appointment's state reads, and its color. */
export const appointmentState: { [Status in AppointmentStatus]?: Look } = {
  __invitetoken: ['Your confirmation needed', 'crimson'],
  payment: ['Payment Needed', 'crimson'],
  Pending: ['Pending Approval', 'darkOrange'],
  loapending: ['Pending', 'darkOrange'],
  Queued: accepted,
  Serving: accepted,
  Complete: ['Completed', 'green'],
  NoShow: skipped,
  Skip: skipped,
  Cancel: cancelled,
  cancelled,
  autocancelled: cancelled,
  Denied: declined,
  reject: declined,
  loareject: declined,
};
