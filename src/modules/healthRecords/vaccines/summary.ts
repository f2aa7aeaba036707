import { Theme } from '@/components/theme/Theme';
import { philippineToday } from '@/core/clock';
import { type Time, toInstant } from '@/core/dates/instants';
import { dateFormatShortMonth } from '@/core/dates/patterns';
import { toPhil } from '@/core/dates/philippineTime';

import { dayOf } from '../babies/age';
import type { DoctorDose, ParentDose, ReferenceDose, UpcomingDose } from '../replies';
import { isUnmarked, offsetBday } from './doses';
import { generateGroupedDataByDate } from './groupings';
import { type Born, DoseStatuses, type GroupedDoses } from './types';

const StatusTexts = {
  Overdue: 'Overdue',
  Default: 'Next Vaccine',
  DefaultThisMonth: 'Next Vaccine',
  None: 'No Upcoming Vaccines',
};

type VaccineState = keyof typeof StatusTexts;

const lavender = '#8C86FB';

/** The colour of the status text. */
export const VaccineStyleStates: Record<VaccineState, string> = {
  Overdue: Theme.Colors.brand.crimson,
  Default: lavender,
  DefaultThisMonth: Theme.Colors.brand.carrotOrange,
  None: lavender,
};

export type VaccineSummary = { labelString: string; statusString: string; state: VaccineState };

export type DoseLists = {
  reference: ReferenceDose[];
  immunizationData: DoctorDose[];
  patientImmunizationData: ParentDose[];
  upcomingImmunizations: UpcomingDose[];
};

const saying = (state: VaccineState, statusString: string): VaccineSummary => ({
  labelString: StatusTexts[state],
  statusString,
  state,
});

const nothingDue = saying('None', 'View Schedule');

/** The age of the first open dose, as number and unit. */
function getOldestDue(groupedData: GroupedDoses): [string, string | undefined] {
  const [title = ''] = [...groupedData].find(([, entries]) => entries.some(isUnmarked)) ?? [];
  const [count = '', unit] = title.split(' ');
  return [count, unit];
}

const checkVaccinesCompleted = (groupedData: GroupedDoses): boolean =>
  ![...groupedData.values()].flat().some(isUnmarked);

/** The month of the first open dose that is still ahead. */
const getNearestSchedule = (groupedData: GroupedDoses, birthdate?: Time): string | undefined =>
  [...groupedData]
    .filter(([, entries]) => entries.some(isUnmarked))
    .map(([age]) => offsetBday(age, birthdate))
    .find((day) => day.isAfter(philippineToday()))
    ?.format('MMM YYYY');

export function getVaccineSummary(lists: DoseLists, baby: Born): VaccineSummary {
  const { reference, immunizationData, patientImmunizationData, upcomingImmunizations } = lists;
  const [booked] = upcomingImmunizations;
  if (!reference.length) return nothingDue;
  if (booked) return saying('Default', `Due ${toPhil(booked.scheduledate, dateFormatShortMonth)}`);

  const { groupedData } = generateGroupedDataByDate(reference, immunizationData, patientImmunizationData, baby, true);
  if (checkVaccinesCompleted(groupedData)) return nothingDue;

  const due = offsetBday(getOldestDue(groupedData).join(' '), baby.birthdate);
  const thisMonth = philippineToday().startOf('month');
  const monthsLate = philippineToday().diff(due, 'month');
  if (monthsLate < 1) {
    const monthsAhead = due.diff(thisMonth, 'month');
    if (monthsAhead < 1) return saying('DefaultThisMonth', 'Due This Month');
    if (monthsAhead === 1) return saying('Default', 'Due Next Month');
    if (monthsAhead <= 12) return saying('Default', `Due in ${monthsAhead} Months`);
    return saying('Default', `Due on ${getNearestSchedule(groupedData, baby.birthdate)}`);
  }

  // A child that is catching up gets a month between two vaccinations.
  const monthsSince = thisMonth.diff(lastVaccination(lists).startOf('month'), 'month');
  if (monthsSince === 0) return saying('Default', 'Due Next Month');
  return saying('Overdue', monthsSince === 1 ? 'Due This Month' : `${monthsLate} Months`);
}

/** Both lists come newest first. */
function lastVaccination({ immunizationData, patientImmunizationData }: DoseLists) {
  const marked = patientImmunizationData.find(({ status }) => status === DoseStatuses.taken);
  const times = [immunizationData[0]?.date, marked?.dateadministered].map(
    (date = '') => toInstant(date).valueOf() || 0,
  );
  return dayOf(Math.max(...times));
}
