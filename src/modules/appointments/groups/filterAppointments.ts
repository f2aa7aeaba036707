import { toObjectEnum } from '@/core/values';

import type { AppointmentRecord, GroupedAppointments } from '../types';

const StatusConstants = toObjectEnum(['now', 'future', 'pending', 'denied']);
/** @vocabulary */
export const StatusFilters = Object.values(StatusConstants);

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

/** Removes the appointments of the excluded patient records or with an excluded status. @unused */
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
