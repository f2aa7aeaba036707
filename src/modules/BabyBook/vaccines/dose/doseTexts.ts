import { toInstant } from '@/core/dates/instants';
import { dateFormatShortMonth } from '@/core/dates/patterns';
import { getDateStatus } from '@/modules/healthRecords/vaccines/doses';
import { DoseStatuses, type VaccineEntry, type WithBirthdate } from '@/modules/healthRecords/vaccines/types';
import type { DayId } from '@/modules/selectors/calendar/days';

import type { SortMode } from '../constants';

export type DoseStatus = NonNullable<VaccineEntry['status']>;

/** The sheet's choice; only a taken dose has a day. */
export type DoseChoice = { status: DoseStatus; day?: DayId };

export const statusEventNames: Record<DoseStatus, string> = { 0: 'not taken', 1: 'taken', 2: 'skip' };

export const getStatusText = ({ value }: VaccineEntry): string => value.at(-1) ?? '';

/** As in "Dose 2 • "; a dose beyond the schedule has none in the grouping by age. */
export const getDoseText = ({ label, value }: VaccineEntry, mode: SortMode): string =>
  mode === 'type' ? `${label} • ` : value.slice(0, -1).join('');

export const getStatusColor = (text: string) => (text.startsWith('Overdue') ? 'crimson' : 'gray400');

export const formatDay = (day: DayId): string => toInstant(day).format(dateFormatShortMonth);

/** How the row will read once the choice is saved. */
export const getStatusPreview = (
  { minAge }: VaccineEntry,
  { status, day }: DoseChoice,
  baby?: WithBirthdate,
): string =>
  status === DoseStatuses.taken && !day
    ? getDateStatus({ minAge }, baby)
    : getDateStatus({ minAge, status, day: toInstant(day ?? '') }, baby);

export const getAnalyticsName = (entry: VaccineEntry, mode: SortMode): string =>
  `vax:${entry.vaccineName};dose:${Number(getDoseText(entry, mode).split(' ')[1]) || 'n/a'}`;
