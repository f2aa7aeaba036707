import { toObjectEnum } from '@/core/values';

import type { AppointmentRecord, GroupedAppointments } from '../types';

/** What a list of appointments can be narrowed by: the list that each came in. */
const StatusConstants = toObjectEnum(['now', 'future', 'pending', 'denied']);
/** @vocabulary */
export const StatusFilters = Object.values(StatusConstants);

/** Or how each stands, by status the word to show. */
const AppointmentStatusConstants = {
  Pending: 'Pending',
  Queued: 'Confirmed',
  Denied: 'Denied',
  Cancel: 'Cancelled',
  Skip: 'Skipped',
  Complete: 'Completed',
} as const;
/** @vocabulary */
export const AppointmentStatusFilters = Object.keys(AppointmentStatusConstants);

/** @vocabulary */
export const TagConstants = toObjectEnum(['TODAY', 'NEXT']);

/** Today's, coming and open ones, less those of some patient records or with some statuses. @unused */
export function filterAppointments(
  { combined }: Pick<GroupedAppointments, 'combined'>,
  excludedTokens: string[] = [],
  excludedStatuses: string[] = [],
): AppointmentRecord[] {
  if (!excludedTokens.length && !excludedStatuses.length) return combined;
  return combined.filter(
    ({ token = '', status = '' }) => !excludedTokens.includes(token) && !excludedStatuses.includes(status),
  );
}
