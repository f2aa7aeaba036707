import type { Dayjs } from 'dayjs';

import { toInstant } from '@/core/dates/instants';

import { toPhilippineDay } from '../babies/age';
import type { DoctorDose, ParentEnteredDose, ReferenceDose } from '../schemas';
import { getDateStatus, isEqualAsText, isSameDose } from './doses';
import { DoseStatuses, type VaccineEntry, type WithBirthdate } from './types';

export type ScheduleArgs = Parameters<typeof matchDoses>;

type ScheduledDose = {
  /** The name of the vaccine. */
  title: string;
  /** Unlike `doseno`, this number always exists. */
  displayedDoseNumber: number;
  vaccineEntry: VaccineEntry;
  /** Only set if the parents have marked the dose as taken. */
  parentEnteredVaccination?: ParentEnteredVaccination;
};

type ParentEnteredVaccination = {
  /** The day of the vaccination, as the parents remember it. It can be too early. */
  rememberedDay: Dayjs;
  /** The vaccination can't have been after this day. */
  latestPossibleDay: Dayjs;
};

/** A dose that the doctor has recorded, but that isn't in the vaccination schedule. */
type ExtraDose = {
  vaccineEntry: VaccineEntry;
  /** Missing if the schedule doesn't contain this vaccine at all. */
  scheduledVaccineTitle?: string;
  isPartOfCombinedVaccine: boolean;
};

const getTitle = ({ abbreviation, name }: { abbreviation?: string; name: string }) => abbreviation || name;

const sortOldestFirst = <Dose extends { date?: string }>(doses: Dose[]) => {
  const getTimestamp = ({ date = '' }: Dose) => toInstant(date).valueOf() || 0;
  return [...doses].sort((a, b) => getTimestamp(a) - getTimestamp(b));
};

const filterByVaccine = (doses: ScheduledDose[], vaccineID: string | number) =>
  doses.filter(({ vaccineEntry: { id: entryVaccineID } }) => isEqualAsText(entryVaccineID, vaccineID));

/**
 * Creates the baby's vaccination schedule with the status of each dose. The doctor's records don't contain dose
 * numbers, so this function finds the most likely dose in the schedule.
 */
export function matchDoses(
  referenceDoses: ReferenceDose[],
  doctorDoses: DoctorDose[],
  parentEnteredDoses: ParentEnteredDose[],
  baby?: WithBirthdate,
) {
  const scheduledDoses = createScheduledDoses(referenceDoses, baby);
  applyParentEnteredDoses(scheduledDoses, parentEnteredDoses, baby);
  const extraDoses = applyDoctorDoses(scheduledDoses, doctorDoses);
  return { scheduledDoses, extraDoses };
}

function createScheduledDoses(referenceDoses: ReferenceDose[], baby?: WithBirthdate): ScheduledDose[] {
  const scheduledDoses: ScheduledDose[] = [];
  for (const { data: vaccine, doseno, type: vaccineType, minage: minAge } of referenceDoses) {
    const title = getTitle(vaccine);
    const vaccineEntry: VaccineEntry = {
      id: vaccine.id,
      vaccineName: vaccine.name,
      doseno,
      vaccineType,
      minAge,
      label: title,
      isEditable: true,
      value: [getDateStatus({ minAge }, baby)],
    };
    // Count the doses, because `doseno` can be missing.
    const previousDoses = filterByVaccine(scheduledDoses, vaccine.id);
    const displayedDoseNumber = previousDoses.length + 1;
    scheduledDoses.push({ title, displayedDoseNumber, vaccineEntry });
  }
  return scheduledDoses;
}

function applyParentEnteredDoses(
  scheduledDoses: ScheduledDose[],
  parentEnteredDoses: ParentEnteredDose[],
  baby?: WithBirthdate,
): void {
  // Apply the newest entry last, because it replaces older entries of the same dose.
  for (const enteredDose of sortOldestFirst(parentEnteredDoses)) {
    const scheduledDose = scheduledDoses.find(({ vaccineEntry: { id, doseno, vaccineType } }) =>
      isSameDose(enteredDose, { immunizationid: id, doseno, type: vaccineType }),
    );
    if (!scheduledDose) continue;
    const { status } = enteredDose;
    const day = toPhilippineDay(enteredDose.dateadministered);
    const statusText = getDateStatus({ minAge: scheduledDose.vaccineEntry.minAge, status, day }, baby);
    Object.assign(scheduledDose.vaccineEntry, { status, value: [statusText] });
    scheduledDose.parentEnteredVaccination =
      status === DoseStatuses.taken ? createParentEnteredVaccination(enteredDose) : undefined;
  }
}

/** A vaccination that was four weeks after the day that the parents remember can be the next dose. */
const maxDaysAfterRememberedDay = 27;

function createParentEnteredVaccination({ dateadministered, date }: ParentEnteredDose): ParentEnteredVaccination {
  const rememberedDay = toPhilippineDay(dateadministered);
  // The parents may remember a day that is too early, so allow some days after it.
  const endOfTolerance = rememberedDay.add(maxDaysAfterRememberedDay, 'day');
  const dayOfEntry = toPhilippineDay(date);
  const wasEnteredWithinTolerance = !dayOfEntry.isBefore(rememberedDay) && dayOfEntry.isBefore(endOfTolerance);
  // Parents enter a vaccination afterwards, so it can't have been later than `dayOfEntry`.
  const latestPossibleDay = wasEnteredWithinTolerance ? dayOfEntry : endOfTolerance;
  return { rememberedDay, latestPossibleDay };
}

/** A dose of a combined vaccine counts as a dose of each vaccine in it. */
const getVaccineIds = ({ id, components = [] }: DoctorDose) => (components.length ? components : [id]);

/** Updates the scheduled doses that the doctor has recorded. Returns the recorded doses that aren't in the schedule. */
function applyDoctorDoses(scheduledDoses: ScheduledDose[], doctorDoses: DoctorDose[]): ExtraDose[] {
  const extraDoses: ExtraDose[] = [];
  const vaccinations = sortOldestFirst(doctorDoses).flatMap((doctorDose) =>
    getVaccineIds(doctorDose).map((id) => ({ vaccineID: String(id), doctorDose })),
  );
  /** The scheduled doses that the loop still has to update, by vaccine id. */
  const remainingDosesByVaccine = new Map<string, ScheduledDose[]>();

  for (const { vaccineID, doctorDose } of vaccinations) {
    const vaccineDoses = filterByVaccine(scheduledDoses, vaccineID);
    const recordedDays = vaccinations
      .filter((vaccination) => vaccination.vaccineID === vaccineID)
      .map((vaccination) => toPhilippineDay(vaccination.doctorDose.date));
    const dosesToUpdate = remainingDosesByVaccine.get(vaccineID) ?? findRecordedDoses(vaccineDoses, recordedDays);
    const [scheduledDose, ...remainingDoses] = dosesToUpdate;
    remainingDosesByVaccine.set(vaccineID, remainingDoses);

    const statusText = getDateStatus({ status: DoseStatuses.taken, day: toPhilippineDay(doctorDose.date) });
    const takenFields = { isEditable: false, status: undefined, value: [statusText] };
    if (scheduledDose) {
      Object.assign(scheduledDose.vaccineEntry, takenFields);
    } else {
      extraDoses.push({
        vaccineEntry: { id: vaccineID, label: getTitle(doctorDose), vaccineName: doctorDose.name, ...takenFields },
        scheduledVaccineTitle: vaccineDoses[0]?.title,
        isPartOfCombinedVaccine: !!doctorDose.components?.length,
      });
    }
  }
  return extraDoses;
}

/**
 * The doctor's records contain the days of the vaccinations, but no dose numbers. Returns the dose that the baby has
 * most likely received on each of these days.
 */
function findRecordedDoses(vaccineDoses: ScheduledDose[], recordedDays: Dayjs[]): ScheduledDose[] {
  const recordedCount = Math.min(recordedDays.length, vaccineDoses.length);
  // Babies receive the doses in the order of the schedule. So if the parents have marked a dose as taken, the baby has
  // also received all doses before it.
  const lastTakenIndex = vaccineDoses.findLastIndex((dose) => dose.parentEnteredVaccination);
  const minReceivedCount = Math.max(recordedCount, lastTakenIndex + 1);
  // Another doctor can have given some doses. So two days can belong to the doses 1 and 2, 1 and 3, or 2 and 3.
  const createGuesses = (receivedCount: number) =>
    createCombinations(vaccineDoses.slice(0, receivedCount), recordedCount);
  const fitsParentsDates = (guessedDoses: ScheduledDose[]) =>
    !vaccineDoses.some((dose) => contradictsParentsDate(dose, guessedDoses, recordedDays));

  // The fewer doses the baby must have received, the more likely is the guess. So only assume more doses if no guess
  // fits. Checking all guesses at once would be slow for a vaccine with many doses.
  for (let receivedCount = minReceivedCount; receivedCount <= vaccineDoses.length; receivedCount++) {
    const fittingGuesses = createGuesses(receivedCount).filter(fitsParentsDates);
    if (fittingGuesses.length) return pickMostLikely(fittingGuesses);
  }
  // No guess fits the parents' dates, so ignore these dates.
  return pickMostLikely(createGuesses(minReceivedCount));
}

/** The doses of each combination keep their order. */
function createCombinations(doses: ScheduledDose[], count: number): ScheduledDose[][] {
  if (!count) return [[]];
  return doses.flatMap((firstDose, index) => {
    const laterDoses = doses.slice(index + 1);
    return createCombinations(laterDoses, count - 1).map((otherDoses) => [firstDose, ...otherDoses]);
  });
}

/** How unlikely it is that the doctor has given a dose, by the status that the parents have selected for this dose. */
const unlikelihoodByParentsStatus = { [DoseStatuses.notTaken]: 0, [DoseStatuses.taken]: 1, [DoseStatuses.skipped]: 2 };

/** Each guess contains the doses that the doctor may have given. */
function pickMostLikely(guesses: ScheduledDose[][]): ScheduledDose[] {
  const getUnlikelihood = (guessedDoses: ScheduledDose[]) =>
    guessedDoses.reduce(
      (sum, { vaccineEntry }) => sum + unlikelihoodByParentsStatus[vaccineEntry.status ?? DoseStatuses.notTaken],
      0,
    );
  const [mostLikelyGuess = []] = [...guesses].sort((a, b) => getUnlikelihood(a) - getUnlikelihood(b));
  return mostLikelyGuess;
}

/** `guessedDoses` contains the dose that the doctor may have given on each of the `recordedDays`. */
function contradictsParentsDate(dose: ScheduledDose, guessedDoses: ScheduledDose[], recordedDays: Dayjs[]): boolean {
  const { parentEnteredVaccination } = dose;
  if (!parentEnteredVaccination) return false;
  const guessedDay = recordedDays.find((_, index) => guessedDoses[index] === dose);
  if (guessedDay) return guessedDay.isAfter(parentEnteredVaccination.latestPossibleDay);
  // The guess says that another doctor gave this dose. A matching day in this doctor's records contradicts that.
  return recordedDays.some((recordedDay) => isProbablySameVaccination(recordedDay, parentEnteredVaccination));
}

const minDaysBetweenDoses = 14;

function isProbablySameVaccination(
  recordedDay: Dayjs,
  { rememberedDay, latestPossibleDay }: ParentEnteredVaccination,
): boolean {
  const daysApart = Math.abs(recordedDay.diff(rememberedDay, 'day'));
  return !recordedDay.isAfter(latestPossibleDay) && daysApart < minDaysBetweenDoses;
}
