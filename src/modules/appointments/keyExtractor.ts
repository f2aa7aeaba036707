import type { AppointmentRecord } from './types';

/** What tells the entries of one list apart. */
export function keyExtractor(item: AppointmentRecord | undefined, index: number): string {
  if (!item) return `${index}_`;
  const { status, clinicid, invitetoken, token, usertag, requestid, requesttoken, pqeid, starttime, date } = item;
  return [status, clinicid, invitetoken, token, usertag, requestid || requesttoken || pqeid, starttime, date].join('');
}
