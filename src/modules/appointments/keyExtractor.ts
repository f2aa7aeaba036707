import { getAppointmentId } from './eventsListSlice';
import type { AppointmentRecord } from './types';

/** A unique key for lists of appointments and invitations. */
export function keyExtractor(item: AppointmentRecord | undefined, index: number): string {
  if (!item) return `${index}_`;
  const { status, clinicid, invitetoken, token, usertag, starttime, date } = item;
  return [status, clinicid, invitetoken, token, usertag, getAppointmentId(item), starttime, date].join('');
}
