import type { Dayjs } from 'dayjs';

import { Theme } from '@/components/theme/Theme';
import { getPhilippineToday } from '@/core/clock';
import { toInstant } from '@/core/dates/instants';
import { dateFormatShortMonth } from '@/core/dates/patterns';
import { toPhil } from '@/core/dates/philippineTime';

import { toPhilippineDay } from '../babies/age';
import type { DoctorDose, ParentDose, ReferenceDose, UpcomingDose } from '../schemas';
import { isSame, isUnmarked, offsetBday } from './doses';
import { fillSchedule } from './schedule';
import { DoseStatuses, type VaccineEntry, type WithBirthdate } from './types';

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

/** What is overdue comes first, then what is booked. */
export function getVaccineSummary(lists: DoseLists, baby: WithBirthdate): VaccineSummary {
  if (!lists.reference.length) return nothingDue;
  const due = firstDue(lists, baby);
  const monthsLate = due ? getPhilippineToday().diff(due, 'month') : 0;
  if (monthsLate >= 1) return overdue(monthsLate, lists);
  const [booked] = lists.upcomingImmunizations;
  if (booked) return dueAsBooked(booked);
  return due ? dueLater(due) : nothingDue;
}

/** The day of the first dose that is neither given nor skipped nor booked. */
function firstDue(lists: DoseLists, baby: WithBirthdate): Dayjs | undefined {
  const { doses } = fillSchedule(lists.reference, lists.immunizationData, lists.patientImmunizationData, baby);
  const [first] = doses
    .filter(({ entry }) => isUnmarked(entry) && !isBooked(entry, lists))
    .map(({ entry }) => offsetBday(entry.minAge ?? '', baby.birthdate))
    .sort((a, b) => a.valueOf() - b.valueOf());
  return first;
}

/** What a booked combination holds is known once the doctor has given it. */
function isBooked({ id, label }: VaccineEntry, { upcomingImmunizations, immunizationData }: DoseLists): boolean {
  const combinations = immunizationData.filter(({ components }) => components?.some((one) => isSame(one, id)));
  const names = [label, ...combinations.map(({ abbreviation }) => abbreviation)];
  return upcomingImmunizations.some(({ abbreviation }) => names.includes(abbreviation));
}

const dueAsBooked = ({ scheduledate }: UpcomingDose) =>
  saying('Default', `Due ${toPhil(scheduledate, dateFormatShortMonth)}`);

function dueLater(due: Dayjs): VaccineSummary {
  const monthsAhead = due.diff(getPhilippineToday().startOf('month'), 'month');
  if (monthsAhead < 1) return saying('DefaultThisMonth', 'Due This Month');
  if (monthsAhead === 1) return saying('Default', 'Due Next Month');
  if (monthsAhead <= 12) return saying('Default', `Due in ${monthsAhead} Months`);
  return saying('Default', `Due on ${due.format('MMM YYYY')}`);
}

/** A child that is catching up gets a month between two vaccinations. */
function overdue(monthsLate: number, lists: DoseLists): VaccineSummary {
  const thisMonth = getPhilippineToday().startOf('month');
  const monthsSince = thisMonth.diff(lastVaccination(lists).startOf('month'), 'month');
  if (monthsSince > 0) return saying('Overdue', monthsSince === 1 ? 'Due This Month' : `${monthsLate} Months`);
  const [booked] = lists.upcomingImmunizations;
  const isBookedSooner = toPhilippineDay(booked?.scheduledate).isBefore(thisMonth.add(2, 'month'));
  return booked && isBookedSooner ? dueAsBooked(booked) : saying('Default', 'Due Next Month');
}

function lastVaccination({ immunizationData, patientImmunizationData }: DoseLists) {
  const marked = patientImmunizationData.filter(({ status }) => status === DoseStatuses.taken);
  const dates = [...immunizationData.map(({ date }) => date), ...marked.map((mark) => mark.dateadministered)];
  return toPhilippineDay(Math.max(0, ...dates.map((date = '') => toInstant(date).valueOf() || 0)));
}
