import { Theme } from '@/components/theme/Theme';
import { philippineToday } from '@/core/clock';
import { toInstant } from '@/core/dates/instants';
import { dateFormatShortMonth } from '@/core/dates/patterns';
import { toPhil } from '@/core/dates/philippineTime';

import { dayOf } from '../babies/age';
import type { DoctorDose, ParentDose, ReferenceDose, UpcomingDose } from '../replies';
import { isSame, isUnmarked, offsetBday } from './doses';
import { generateGroupedDataByDate } from './groupings';
import { type Born, DoseStatuses, type VaccineEntry } from './types';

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

/** What a booked combination holds is known once the doctor has given it. */
const isBooked = ({ id, label }: VaccineEntry, { upcomingImmunizations, immunizationData }: DoseLists) =>
  upcomingImmunizations.some(
    ({ abbreviation }) =>
      abbreviation === label ||
      immunizationData.some(
        (dose) => dose.abbreviation === abbreviation && dose.components?.some((one) => isSame(one, id)),
      ),
  );

/** The day of the first dose that is neither given nor skipped nor booked. */
function firstDue(lists: DoseLists, baby: Born) {
  const { reference, immunizationData, patientImmunizationData } = lists;
  const { groupedData } = generateGroupedDataByDate(reference, immunizationData, patientImmunizationData, baby, true);
  const isOpen = (entry: VaccineEntry) => isUnmarked(entry) && !isBooked(entry, lists);
  const age = [...groupedData].find(([, entries]) => entries.some(isOpen))?.[0];
  return age === undefined ? undefined : offsetBday(age, baby.birthdate);
}

/** What is overdue comes first, then what is booked. */
export function getVaccineSummary(lists: DoseLists, baby: Born): VaccineSummary {
  if (!lists.reference.length) return nothingDue;
  const today = philippineToday();
  const thisMonth = today.startOf('month');
  const due = firstDue(lists, baby);
  const monthsLate = due ? today.diff(due, 'month') : 0;
  const [next] = lists.upcomingImmunizations;
  const booked = next && saying('Default', `Due ${toPhil(next.scheduledate, dateFormatShortMonth)}`);

  if (monthsLate < 1) {
    if (booked) return booked;
    if (!due) return nothingDue;
    const monthsAhead = due.diff(thisMonth, 'month');
    if (monthsAhead < 1) return saying('DefaultThisMonth', 'Due This Month');
    if (monthsAhead === 1) return saying('Default', 'Due Next Month');
    if (monthsAhead <= 12) return saying('Default', `Due in ${monthsAhead} Months`);
    return saying('Default', `Due on ${due.format('MMM YYYY')}`);
  }

  // A child that is catching up gets a month between two vaccinations.
  const monthsSince = thisMonth.diff(lastVaccination(lists).startOf('month'), 'month');
  if (monthsSince > 0) return saying('Overdue', monthsSince === 1 ? 'Due This Month' : `${monthsLate} Months`);
  const isBookedSooner = dayOf(next?.scheduledate).isBefore(thisMonth.add(2, 'month'));
  return booked && isBookedSooner ? booked : saying('Default', 'Due Next Month');
}

function lastVaccination({ immunizationData, patientImmunizationData }: DoseLists) {
  const marked = patientImmunizationData.filter(({ status }) => status === DoseStatuses.taken);
  const dates = [...immunizationData.map(({ date }) => date), ...marked.map((mark) => mark.dateadministered)];
  return dayOf(Math.max(0, ...dates.map((date = '') => toInstant(date).valueOf() || 0)));
}
