import type { Dayjs } from 'dayjs';

import { toInstant } from '@/core/dates/instants';

import { toPhilippineDay } from '../babies/age';
import type { DoctorDose, ParentDose, ReferenceDose } from '../schemas';
import { getDateStatus, isEqualAsText, isSameDose } from './doses';
import { DoseStatuses, type VaccineEntry, type WithBirthdate } from './types';

export type ScheduleArgs = Parameters<typeof fillSchedule>;

type ScheduledDose = {
  /** The name of the vaccine. */
  title: string;
  /** The position among the scheduled doses of this vaccine, starting with 1. Unlike `doseno`, it always exists. */
  displayedDoseNumber: number;
  entry: VaccineEntry;
  /** When the baby received the dose, according to the parents. Only exists if they have marked the dose as taken. */
  parentsEstimate?: {
    /** The day on which the baby received the dose, as the parents remember it. */
    rememberedDay: Dayjs;
    /** The last day on which the baby can have received the dose, because `rememberedDay` may be too early. */
    latestPossibleDay: Dayjs;
  };
};

/** A dose that the doctor has recorded, but that isn't in the vaccination schedule. */
type AdditionalDose = {
  entry: VaccineEntry;
  /** The name of the vaccine. Missing if the schedule doesn't contain this vaccine at all. */
  title?: string;
  isPartOfCombinedVaccine: boolean;
};

const getTitle = ({ abbreviation, name }: { abbreviation?: string; name: string }) => abbreviation || name;

const sortOldestFirst = <Dose extends { date?: string }>(doses: Dose[]) => {
  const getTimestamp = ({ date = '' }: Dose) => toInstant(date).valueOf() || 0;
  return [...doses].sort((a, b) => getTimestamp(a) - getTimestamp(b));
};

const filterByVaccine = (doses: ScheduledDose[], vaccineID: string | number) =>
  doses.filter(({ entry: { id: entryVaccineID } }) => isEqualAsText(entryVaccineID, vaccineID));

/**
 * Adds the doses that the parents have marked and the doses that the doctor has recorded to the vaccination schedule.
 * The doctor's records don't contain dose numbers, so this function finds the most likely dose in the schedule.
 */
export function fillSchedule(
  referenceDoses: ReferenceDose[],
  doctorDoses: DoctorDose[],
  parentDoses: ParentDose[],
  baby?: WithBirthdate,
) {
  const scheduledDoses = createScheduledDoses(referenceDoses, baby);
  addMarkedDoses(scheduledDoses, parentDoses, baby);
  const additionalDoses = addDoctorDoses(scheduledDoses, doctorDoses);
  return { scheduledDoses, additionalDoses };
}

function createScheduledDoses(referenceDoses: ReferenceDose[], baby?: WithBirthdate): ScheduledDose[] {
  const scheduledDoses: ScheduledDose[] = [];
  for (const { data: vaccine, doseno, type: vaccineType, minage: minAge } of referenceDoses) {
    const title = getTitle(vaccine);
    const entry: VaccineEntry = {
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
    scheduledDoses.push({ title, displayedDoseNumber, entry });
  }
  return scheduledDoses;
}

/** Adds the status and the date that the parents have selected for the baby's doses to `scheduledDoses`. */
function addMarkedDoses(scheduledDoses: ScheduledDose[], markedDoses: ParentDose[], baby?: WithBirthdate): void {
  // If there are several entries for the same dose, the newest one replaces the others.
  for (const markedDose of sortOldestFirst(markedDoses)) {
    const scheduledDose = scheduledDoses.find(({ entry: { id, doseno, vaccineType } }) =>
      isSameDose(markedDose, { immunizationid: id, doseno, type: vaccineType }),
    );
    if (!scheduledDose) continue;
    const { status } = markedDose;
    const day = toPhilippineDay(markedDose.dateadministered);
    const statusText = getDateStatus({ minAge: scheduledDose.entry.minAge, status, day }, baby);
    Object.assign(scheduledDose.entry, { status, value: [statusText] });
    scheduledDose.parentsEstimate = status === DoseStatuses.taken ? createParentsEstimate(markedDose) : undefined;
  }
}

/**
 * Parents may remember a day that is too early. The baby received the dose at most this many days later. Doses of a
 * vaccine can be four weeks apart, so after more days, it could be the next dose.
 */
const maxDaysAfterRememberedDay = 27;

function createParentsEstimate({ dateadministered, date }: ParentDose): ScheduledDose['parentsEstimate'] {
  const rememberedDay = toPhilippineDay(dateadministered);
  const latestExpectedDay = rememberedDay.add(maxDaysAfterRememberedDay, 'day');
  // Parents mark a dose after the baby has received it. So if they marked it between these two days, the period ends
  // on `markedDay`.
  const markedDay = toPhilippineDay(date);
  const isMarkedInPeriod = !markedDay.isBefore(rememberedDay) && markedDay.isBefore(latestExpectedDay);
  return { rememberedDay, latestPossibleDay: isMarkedInPeriod ? markedDay : latestExpectedDay };
}

/** Returns the ids of the vaccines that the dose contained. A combined vaccine contains several. */
const getVaccineIds = ({ id, components = [] }: DoctorDose) => (components.length ? components : [id]);

/**
 * Updates the entries of the scheduled doses that the doctor has given. Returns the doctor's doses that aren't in the
 * schedule.
 */
function addDoctorDoses(scheduledDoses: ScheduledDose[], doctorDoses: DoctorDose[]): AdditionalDose[] {
  const additionalDoses: AdditionalDose[] = [];
  const givenVaccines = sortOldestFirst(doctorDoses).flatMap((doctorDose) =>
    getVaccineIds(doctorDose).map((id) => ({ vaccineID: String(id), doctorDose })),
  );
  /** The scheduled doses that the doctor has given, by vaccine id. The loop removes each dose after updating it. */
  const remainingDosesByVaccine = new Map<string, ScheduledDose[]>();

  for (const { vaccineID, doctorDose } of givenVaccines) {
    const vaccineDoses = filterByVaccine(scheduledDoses, vaccineID);
    const recordedDays = givenVaccines
      .filter((givenVaccine) => givenVaccine.vaccineID === vaccineID)
      .map((givenVaccine) => toPhilippineDay(givenVaccine.doctorDose.date));
    const givenDoses = remainingDosesByVaccine.get(vaccineID) ?? findGivenDoses(vaccineDoses, recordedDays);
    const [scheduledDose, ...remainingDoses] = givenDoses;
    remainingDosesByVaccine.set(vaccineID, remainingDoses);

    const statusText = getDateStatus({ status: DoseStatuses.taken, day: toPhilippineDay(doctorDose.date) });
    const takenFields = { isEditable: false, status: undefined, value: [statusText] };
    if (scheduledDose) {
      Object.assign(scheduledDose.entry, takenFields);
    } else {
      additionalDoses.push({
        entry: { id: vaccineID, label: getTitle(doctorDose), vaccineName: doctorDose.name, ...takenFields },
        title: vaccineDoses[0]?.title,
        isPartOfCombinedVaccine: !!doctorDose.components?.length,
      });
    }
  }
  return additionalDoses;
}

/**
 * A guess at which scheduled doses of a vaccine this doctor gave. The values are the days of the doses, from the
 * doctor's records.
 */
type Guess = Map<ScheduledDose, Dayjs | undefined>;

/**
 * Returns the scheduled doses that this doctor most likely gave on `recordedDays`. Other doctors may have given doses
 * too. For example, if this doctor gave two of three doses, these can be the doses 1 and 2, 1 and 3, or 2 and 3. The
 * result agrees with the parents' dates if possible.
 */
function findGivenDoses(vaccineDoses: ScheduledDose[], recordedDays: Dayjs[]): ScheduledDose[] {
  const givenCount = Math.min(recordedDays.length, vaccineDoses.length);
  const createGuesses = (receivedDoses: ScheduledDose[]): Guess[] => {
    const combinations = createCombinations(receivedDoses, givenCount);
    return combinations.map((givenDoses) => new Map(givenDoses.map((dose, index) => [dose, recordedDays[index]])));
  };
  // Babies receive the doses in the order of the schedule. So if the parents have marked a dose as taken, the baby has
  // also received all doses before it.
  const lastMarkedIndex = vaccineDoses.findLastIndex(({ parentsEstimate }) => parentsEstimate);
  const minReceivedCount = Math.max(givenCount, lastMarkedIndex + 1);

  // First assume that the baby has received as few doses as possible. If all guesses contradict the parents' dates,
  // assume one more dose.
  for (let receivedCount = minReceivedCount; receivedCount <= vaccineDoses.length; receivedCount++) {
    const guesses = createGuesses(vaccineDoses.slice(0, receivedCount));
    const plausibleGuesses = guesses.filter((guess) =>
      vaccineDoses.every((dose) => agreesWithParents({ dose, guess, recordedDays })),
    );
    if (plausibleGuesses.length) return pickMostLikely(plausibleGuesses);
  }
  // The parents' dates contradict all guesses, so ignore these dates.
  return pickMostLikely(createGuesses(vaccineDoses.slice(0, minReceivedCount)));
}

/**
 * If the day in the doctor's records and the day that the parents remember are fewer days apart than this, they belong
 * to the same dose.
 */
const minDaysBetweenDoses = 14;

type AgreementOptions = {
  dose: ScheduledDose;
  guess: Guess;
  /** All days on which this doctor gave the vaccine. */
  recordedDays: Dayjs[];
};

/** Whether a guess is possible if the parents remember correctly when the baby received `dose`. */
function agreesWithParents({ dose, guess, recordedDays }: AgreementOptions): boolean {
  if (!dose.parentsEstimate) return true;
  const { rememberedDay, latestPossibleDay } = dose.parentsEstimate;
  const guessedDay = guess.get(dose);
  if (guessedDay) {
    const isTooLate = guessedDay.isAfter(latestPossibleDay);
    return !isTooLate;
  }
  // According to the guess, another doctor gave this dose. But if this doctor has recorded a day near `rememberedDay`,
  // this doctor gave it.
  const isRecordedByThisDoctor = recordedDays.some((recordedDay) => {
    const daysApart = Math.abs(recordedDay.diff(rememberedDay, 'day'));
    return !recordedDay.isAfter(latestPossibleDay) && daysApart < minDaysBetweenDoses;
  });
  return !isRecordedByThisDoctor;
}

/** Returns all combinations of `count` doses. The doses of each combination are in their original order. */
function createCombinations(doses: ScheduledDose[], count: number): ScheduledDose[][] {
  if (!count) return [[]];
  return doses.flatMap((firstDose, index) => {
    const laterDoses = doses.slice(index + 1);
    return createCombinations(laterDoses, count - 1).map((otherDoses) => [firstDose, ...otherDoses]);
  });
}

/**
 * Returns the doses of the most likely guess. The doctor most likely gave doses that the parents haven't marked, then
 * doses marked as taken, and then skipped doses. The values of `DoseStatuses` increase in this order.
 */
function pickMostLikely(guesses: Guess[]): ScheduledDose[] {
  const sumStatuses = (doses: ScheduledDose[]) =>
    doses.reduce((sum, { entry }) => sum + (entry.status ?? DoseStatuses.notTaken), 0);
  const guessedDoses = guesses.map((guess) => [...guess.keys()]);
  const [mostLikelyDoses = []] = guessedDoses.sort((a, b) => sumStatuses(a) - sumStatuses(b));
  return mostLikelyDoses;
}
