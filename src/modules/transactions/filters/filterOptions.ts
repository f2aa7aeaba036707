import { calendarDateFormat } from '@/core/dates/patterns';
import { toPhil } from '@/core/dates/philippineTime';
import type { AppointmentStatus } from '@/modules/appointments/constants';
import { getStatusesByStage } from '@/modules/appointments/groups/stages';

import { billPaymentStatusTypes, billTypes } from '../constants';

/**
 * The options of the bill filter. `statuses` contains the `status` and the `paymentStatus` of the matching bills.
 * `null` stands for a bill without a `paymentStatus`.
 */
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

/** The history only shows consultations with these statuses. */
export const defaultStatuses = requestStatusInfo.flatMap(({ statuses }) => statuses);

export const dateFilterType = { BEFORE: 'Before', AFTER: 'After', RANGE: 'Range' } as const;
export const filterLabels = Object.values(dateFilterType);

/** `dates` contains days in the format "2024-03-07": the first and the last day of a range, or else a single day. */
export type DateFilter = { filterType: (typeof filterLabels)[number]; dates: string[] };

export const emptyDateFilter: DateFilter = { filterType: dateFilterType.RANGE, dates: [] };

/** The selected options of each filter. A filter without selected options hides nothing. */
export type Filters = {
  /** The ids of doctors. */
  doctors: string[];
  consultTypes: string[];
  consultStatus: typeof requestStatusInfo;
  billStatus: typeof checkBoxLabelStatus;
  date: DateFilter;
};

export const emptyFilters: Filters = {
  doctors: [],
  consultTypes: [],
  consultStatus: [],
  billStatus: [],
  date: emptyDateFilter,
};

/** Whether the patient has selected all dates that the filter needs. An incomplete date filter shows everything. */
export function isDateFilterComplete({ filterType, dates }: DateFilter): boolean {
  const neededDates = filterType === dateFilterType.RANGE ? 2 : 1;
  return dates.length === neededDates;
}

/** "Before" and "After" exclude the selected day. A range includes both ends. */
export function filterByDate(filter: DateFilter, date?: string): boolean {
  if (!isDateFilterComplete(filter)) return true;
  const day = toPhil(date, calendarDateFormat);
  if (!day) return false;
  const [selectedDay = ''] = filter.dates;
  if (filter.filterType === dateFilterType.BEFORE) return day < selectedDay;
  if (filter.filterType === dateFilterType.AFTER) return day > selectedDay;
  const [firstDay = '', lastDay = ''] = filter.dates;
  return firstDay <= day && day <= lastDay;
}

export const isEmptyOrHasMatch = <Option>(selectedOptions: Option[], isMatch: (option: Option) => boolean) =>
  selectedOptions.length === 0 || selectedOptions.some(isMatch);
