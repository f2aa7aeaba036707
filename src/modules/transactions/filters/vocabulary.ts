import { calendarDateFormat } from '@/core/dates/patterns';
import { toPhil } from '@/core/dates/philippineTime';
import type { AppointmentStatus } from '@/modules/appointments/constants';
import { getStatusesByStage } from '@/modules/appointments/groups/stages';

import { billPaymentStatusTypes, billTypes } from '../constants';

export const checkBoxLabelStatus = [
  { label: 'Unsettled', statuses: [billTypes.UNSETTLED, null] },
  { label: 'Cleared', statuses: [billTypes.CLEARED, billPaymentStatusTypes.CLEARED] },
  { label: 'Refunded', statuses: [billTypes.VOID, billPaymentStatusTypes.REFUNDED] },
  { label: 'Void', statuses: [billTypes.VOID, null] },
];

export const consultationTypes = { ONLINE: 'Online', INPERSON: 'In-person' };
export const consultationTypeLabels = [consultationTypes.INPERSON, consultationTypes.ONLINE];

export const requestStatusInfo: { label: string; statuses: AppointmentStatus[] }[] = [
  { label: 'Pending', statuses: getStatusesByStage('requested').filter((status) => status !== 'payment') },
  { label: 'Awaiting Payment', statuses: ['payment'] },
  { label: 'Auto-cancelled', statuses: ['autocancelled'] },
  { label: 'Patient Cancelled', statuses: ['cancelled'] },
  { label: 'Declined', statuses: ['Denied', 'reject', 'loareject'] },
];

/** The history lists no others. */
export const defaultStatuses = requestStatusInfo.flatMap(({ statuses }) => statuses);

export const dateFilterType = { BEFORE: 'Before', AFTER: 'After', RANGE: 'Range' } as const;
export const filterLabels = Object.values(dateFilterType);

/** Its days are written as "2024-03-07", and so compare as texts. */
export type DateFilter = { filterType: (typeof filterLabels)[number]; dates: string[] };

export const noDates: DateFilter = { filterType: dateFilterType.RANGE, dates: [] };

/** The fields of the filter form. An empty list filters nothing. */
export type Filters = {
  doctors: string[];
  consultTypes: string[];
  consultStatus: typeof requestStatusInfo;
  billStatus: typeof checkBoxLabelStatus;
  date: DateFilter;
};

export const noFilters: Filters = { doctors: [], consultTypes: [], consultStatus: [], billStatus: [], date: noDates };

export const isComplete = ({ filterType, dates }: DateFilter) =>
  dates.length === (filterType === dateFilterType.RANGE ? 2 : 1);

/** "Before" and "After" leave their day out; a range holds both its ends. */
export function filterByDate(filter: DateFilter, date?: string): boolean {
  if (!isComplete(filter)) return true;
  const day = toPhil(date, calendarDateFormat);
  const [first = '', last = ''] = filter.dates;
  if (!day) return false;
  if (filter.filterType === dateFilterType.BEFORE) return day < first;
  return filter.filterType === dateFilterType.AFTER ? day > first : first <= day && day <= last;
}

/** Whether none of the choices is made, or one that was made fits. */
export const admits = <Choice>(chosen: Choice[], fits: (choice: Choice) => boolean) =>
  !chosen.length || chosen.some(fits);
