import type { Dayjs } from 'dayjs';

import { Theme } from '@/components/theme/Theme';
import { getPhilippineToday } from '@/core/clock';
import { toInstant } from '@/core/dates/instants';
import { dateFormatShortMonth } from '@/core/dates/patterns';
import { toPhil } from '@/core/dates/philippineTime';

import { toPhilippineDay } from '../babies/age';
import type { BookedDose, DoctorDose, ParentEnteredDose, ReferenceDose } from '../schemas';
import { isEqualAsText, isOverdue, isStillNeeded, offsetBday } from './doses';
import { matchDoses } from './schedule';
import { DoseStatuses, type VaccineEntry, type WithBirthdate } from './types';

const StatusTexts = {
  Overdue: 'Overdue',
  Default: 'Next Vaccine',
  DefaultThisMonth: 'Next Vaccine',
  None: 'No Upcoming Vaccines',
};

type VaccineState = keyof typeof StatusTexts;

const lavender = '#8C86FB';

export const vaccineStatusColors: Record<VaccineState, string> = {
  Overdue: Theme.Colors.brand.crimson,
  Default: lavender,
  DefaultThisMonth: Theme.Colors.brand.carrotOrange,
  None: lavender,
};

/** The text on a card, such as "Next Vaccine: Due This Month". Analytics events contain this text, too. */
export type VaccineSummary = { labelString: string; statusString: string; state: VaccineState };

export type DoseLists = {
  /** The vaccination schedule. */
  reference: ReferenceDose[];
  immunizationData: DoctorDose[];
  patientImmunizationData: ParentEnteredDose[];
  /** The vaccinations for which an appointment is booked. */
  upcomingImmunizations: BookedDose[];
};

const createSummary = (state: VaccineState, statusString: string): VaccineSummary => ({
  labelString: StatusTexts[state],
  statusString,
  state,
});

const nothingDueSummary = createSummary('None', 'View Schedule');

export function getVaccineSummary(doseLists: DoseLists, baby: WithBirthdate): VaccineSummary {
  const { reference: vaccinationSchedule } = doseLists;
  if (!vaccinationSchedule.length) return nothingDueSummary;
  const dueDay = findFirstDueDay(doseLists, baby);
  if (dueDay && isOverdue(dueDay)) return createOverdueDoseSummary(dueDay, doseLists);
  const [bookedDose] = doseLists.upcomingImmunizations;
  if (bookedDose) return createBookedSummary(bookedDose);
  return dueDay ? createDueSummary(dueDay) : nothingDueSummary;
}

/** Ignores vaccines with a booked appointment. The vaccine history can still show their doses as overdue. */
function findFirstDueDay(doseLists: DoseLists, baby: WithBirthdate): Dayjs | undefined {
  const { reference: vaccinationSchedule, immunizationData: doctorDoses, patientImmunizationData } = doseLists;
  const { scheduledDoses } = matchDoses(vaccinationSchedule, doctorDoses, patientImmunizationData, baby);
  const doses = scheduledDoses.map(({ vaccineEntry }) => vaccineEntry);
  const dosesToBook = doses.filter((dose) => isStillNeeded(dose) && !isBooked(dose, doseLists));
  const dueDays = dosesToBook.map((dose) => offsetBday(dose.minAge ?? '', baby.birthdate));
  const [firstDueDay] = dueDays.sort((a, b) => a.valueOf() - b.valueOf());
  return firstDueDay;
}

function isBooked(
  { id: vaccineID, label: vaccineAbbreviation }: VaccineEntry,
  { upcomingImmunizations: bookedDoses, immunizationData: doctorDoses }: DoseLists,
): boolean {
  const hasBooking = (abbreviation?: string) => bookedDoses.some((booking) => booking.abbreviation === abbreviation);
  if (hasBooking(vaccineAbbreviation)) return true;
  // The booking of a combined vaccine doesn't list the vaccines in it, but the doctor's records of earlier doses do.
  const combinedVaccines = doctorDoses.filter(({ components }) =>
    components?.some((componentID) => isEqualAsText(componentID, vaccineID)),
  );
  return combinedVaccines.some(({ abbreviation }) => hasBooking(abbreviation));
}

const createBookedSummary = ({ scheduledate }: BookedDose) =>
  createSummary('Default', `Due ${toPhil(scheduledate, dateFormatShortMonth)}`);

function createDueSummary(dueDay: Dayjs): VaccineSummary {
  const startOfMonth = getPhilippineToday().startOf('month');
  const monthsUntilDue = dueDay.diff(startOfMonth, 'month');
  // Overdue doses don't get here, because `createOverdueDoseSummary` handles them.
  if (monthsUntilDue < 1) return createSummary('DefaultThisMonth', 'Due This Month');
  if (monthsUntilDue === 1) return createSummary('Default', 'Due Next Month');
  if (monthsUntilDue <= 12) return createSummary('Default', `Due in ${monthsUntilDue} Months`);
  return createSummary('Default', `Due on ${dueDay.format('MMM YYYY')}`);
}

/**
 * The baby should catch up on an overdue dose in the month after the latest vaccination, whichever vaccine that was. So
 * after a vaccination this month, the card shows "Next Vaccine", although the vaccine history shows "Overdue".
 */
function createOverdueDoseSummary(dueDay: Dayjs, doseLists: DoseLists): VaccineSummary {
  const currentMonth = getPhilippineToday().startOf('month');
  const catchUpMonth = getLastVaccinationDay(doseLists).startOf('month').add(1, 'month');
  if (catchUpMonth.isBefore(currentMonth)) {
    const monthsSinceDueDay = getPhilippineToday().diff(dueDay, 'month');
    return createSummary('Overdue', `${monthsSinceDueDay} Months`);
  }
  if (catchUpMonth.isSame(currentMonth)) return createSummary('Overdue', 'Due This Month');

  // The baby should catch up next month. If a vaccination is booked by then, show its date.
  const [bookedDose] = doseLists.upcomingImmunizations;
  if (bookedDose) {
    const startOfMonthAfterNext = currentMonth.add(2, 'month');
    const isBookedByNextMonth = toPhilippineDay(bookedDose.scheduledate).isBefore(startOfMonthAfterNext);
    if (isBookedByNextMonth) return createBookedSummary(bookedDose);
  }
  return createSummary('Default', 'Due Next Month');
}

/** Returns the first day of 1970 if the baby hasn't been vaccinated yet, so that the result is always a valid date. */
function getLastVaccinationDay({ immunizationData, patientImmunizationData }: DoseLists) {
  const dosesMarkedAsTaken = patientImmunizationData.filter(({ status }) => status === DoseStatuses.taken);
  const vaccinationDates = [
    ...immunizationData.map(({ date }) => date),
    ...dosesMarkedAsTaken.map(({ dateadministered }) => dateadministered),
  ];
  const timestamps = vaccinationDates.map((date = '') => toInstant(date).valueOf() || 0);
  return toPhilippineDay(Math.max(0, ...timestamps));
}
