import { getAppointmentId } from './eventsListSlice';
import type { AppointmentRecord } from './types';

/** Returns a unique key for a `FlatList` of appointments and invitations. */
export function keyExtractor(appointment: AppointmentRecord | undefined, index: number): string {
  if (!appointment) return `${index}_`;
  const { status, clinicid, invitetoken, token, usertag, starttime, date } = appointment;
  return [status, clinicid, invitetoken, token, usertag, getAppointmentId(appointment), starttime, date].join('');
}
