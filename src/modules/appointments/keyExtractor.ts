import { idOf } from './eventsListSlice';
import type { AppointmentRecord } from './types';

/** What tells the entries of one list apart. */
export function keyExtractor(item: AppointmentRecord | undefined, index: number): string {
  if (!item) return `${index}_`;
  const { status, clinicid, invitetoken, token, usertag, starttime, date } = item;
  return [status, clinicid, invitetoken, token, usertag, idOf(item), starttime, date].join('');
}
