import { getAppointmentId } from './eventsListSlice';
import type { AppointmentRecord } from './types';

export function keyExtractor(appointment: AppointmentRecord | undefined, index: number): string {
  if (!appointment) return `${index}_`;
  const { status, clinicid, invitetoken, token, usertag, starttime, date } = appointment;
  return [status, clinicid, invitetoken, token, usertag, getAppointmentId(appointment), starttime, date].join('');
}
