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
  /** 1 for the first dose of the vaccine. */
  doseNumber: number;
  entry: VaccineEntry;
  /** Only exists if the parents have marked the dose as taken. */
  parentDates?: {
    /** The day on which the baby received the dose, as the parents remember it. */
    rememberedDay: Dayjs;
    /** The last day on which the baby can have received the dose. Later than `rememberedDay`, which may be wrong. */
    latestPossibleDay: Dayjs;
  };
};

/** A dose that the doctor has recorded, but that matches no dose of the vaccination schedule. */
type AdditionalDose = {
  entry: VaccineEntry;
  /** The name of the vaccine. Missing if the schedule doesn't contain this vaccine at all. */
  title?: string;
  /** Whether the baby received the vaccine as a part of a combined vaccine. */
  isComponent: boolean;
};

const getTitle = ({ abbreviation, name }: { abbreviation?: string; name: string }) => abbreviation || name;

const sortOldestFirst = <Dose extends { date?: string }>(doses: Dose[]) => {
  const getTimestamp = ({ date = '' }: Dose) => toInstant(date).valueOf() || 0;
  return [...doses].sort((a, b) => getTimestamp(a) - getTimestamp(b));
};

const filterByVaccine = (doses: ScheduledDose[], vaccineID: string | number) =>
  doses.filter(({ entry: { id: entryVaccineID } }) => isEqualAsText(entryVaccineID, vaccineID));

/**
 * Adds the doses that the baby has received to the vaccination schedule. Doses that the parents have marked contain the
 * dose number of the schedule. Doses that the doctor has recorded don't contain a dose number, so this function finds
 * the most likely dose in the schedule.
 */
export function fillSchedule(
  referenceDoses: ReferenceDose[],
  doctorDoses: DoctorDose[],
  parentDoses: ParentDose[],
  baby?: WithBirthdate,
) {
  const scheduledDoses = createScheduledDoses(referenceDoses, baby);
  addParentDoses(scheduledDoses, parentDoses, baby);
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
    const previousDoses = filterByVaccine(scheduledDoses, vaccine.id);
    scheduledDoses.push({ title, doseNumber: previousDoses.length + 1, entry });
  }
  return scheduledDoses;
}

/** Adds the status and the dates that the parents have selected to `scheduledDoses`. */
function addParentDoses(scheduledDoses: ScheduledDose[], parentDoses: ParentDose[], baby?: WithBirthdate): void {
  for (const parentDose of sortOldestFirst(parentDoses)) {
    const scheduledDose = scheduledDoses.find(({ entry: { id, doseno, vaccineType } }) =>
      isSameDose(parentDose, { immunizationid: id, doseno, type: vaccineType }),
    );
    if (!scheduledDose) continue;
    const { status } = parentDose;
    const day = toPhilippineDay(parentDose.dateadministered);
    const statusText = getDateStatus({ minAge: scheduledDose.entry.minAge, status, day }, baby);
    Object.assign(scheduledDose.entry, { status, value: [statusText] });
    scheduledDose.parentDates = status === DoseStatuses.taken ? getParentDates(parentDose) : undefined;
  }
}

/**
 * Parents may remember a wrong day. With an error of four weeks, the day could belong to the next dose, because two
 * doses of a vaccine can be four weeks apart. So the error is assumed to be smaller.
 */
const maxMemoryErrorDays = 27;

function getParentDates({ dateadministered, date }: ParentDose): ScheduledDose['parentDates'] {
  const rememberedDay = toPhilippineDay(dateadministered);
  const latestDayByMemory = rememberedDay.add(maxMemoryErrorDays, 'day');
  // Parents only mark a dose after the baby has received it. So if `markedDay` is between these two days, the baby
  // can't have received the dose later. A `markedDay` before `rememberedDay` must be wrong, so ignore it.
  const markedDay = toPhilippineDay(date);
  const isBetweenDays = !markedDay.isBefore(rememberedDay) && markedDay.isBefore(latestDayByMemory);
  return { rememberedDay, latestPossibleDay: isBetweenDays ? markedDay : latestDayByMemory };
}

/** Returns the ids of the vaccines that the dose contained. A combined vaccine contains several. */
const getVaccineIds = ({ id, components = [] }: DoctorDose) => (components.length ? components : [id]);

/**
 * Updates the entries in `scheduledDoses` for which the doctor has given the dose. Returns the doses of the doctor that
 * aren't in the schedule.
 */
function addDoctorDoses(scheduledDoses: ScheduledDose[], doctorDoses: DoctorDose[]): AdditionalDose[] {
  const additionalDoses: AdditionalDose[] = [];
  const givenVaccines = sortOldestFirst(doctorDoses).flatMap((doctorDose) =>
    getVaccineIds(doctorDose).map((id) => ({ vaccineID: String(id), doctorDose })),
  );
  /**
   * The scheduled doses that the doctor has given, by vaccine id. The loop removes each dose after updating its entry.
   */
  const givenDosesByVaccine = new Map<string, ScheduledDose[]>();

  for (const { vaccineID, doctorDose } of givenVaccines) {
    const vaccineDoses = filterByVaccine(scheduledDoses, vaccineID);
    const doctorDays = givenVaccines
      .filter((givenVaccine) => givenVaccine.vaccineID === vaccineID)
      .map((givenVaccine) => toPhilippineDay(givenVaccine.doctorDose.date));
    const givenDoses = givenDosesByVaccine.get(vaccineID) ?? findGivenDoses(vaccineDoses, doctorDays);
    const [scheduledDose, ...remainingDoses] = givenDoses;
    givenDosesByVaccine.set(vaccineID, remainingDoses);

    const statusText = getDateStatus({ status: DoseStatuses.taken, day: toPhilippineDay(doctorDose.date) });
    const takenFields = { isEditable: false, status: undefined, value: [statusText] };
    if (scheduledDose) {
      Object.assign(scheduledDose.entry, takenFields);
    } else {
      additionalDoses.push({
        entry: { id: vaccineID, label: getTitle(doctorDose), vaccineName: doctorDose.name, ...takenFields },
        title: vaccineDoses[0]?.title,
        isComponent: !!doctorDose.components?.length,
      });
    }
  }
  return additionalDoses;
}

/**
 * A guess which doses of a vaccine the doctor has given, in the order of the schedule. The doctor gave the first of
 * these doses on the first of the `doctorDays`, and so on.
 */
type Guess = ScheduledDose[];

/**
 * Finds out which scheduled doses of a vaccine the doctor gave on `doctorDays`. Other doctors may have given doses too.
 * So if the baby has received three doses, and two of them from this doctor, there are three guesses: the doses 1 and
 * 2, 1 and 3, or 2 and 3. Returns the most likely guess that agrees with the parents' dates.
 */
function findGivenDoses(vaccineDoses: ScheduledDose[], doctorDays: Dayjs[]): Guess {
  const givenCount = Math.min(doctorDays.length, vaccineDoses.length);
  /**
   * Babies receive the doses in the order of the schedule, so the doctor gave some of the first `receivedCount` doses.
   */
  const createGuesses = (receivedCount: number): Guess[] => {
    const receivedDoses = vaccineDoses.slice(0, receivedCount);
    return createCombinations(receivedDoses, givenCount);
  };
  const agreesWithParents = (guess: Guess) =>
    vaccineDoses.every((dose) => {
      const guessedDoctorDay = guess.includes(dose) ? doctorDays[guess.indexOf(dose)] : undefined;
      return isConsistent({ dose, guessedDoctorDay, allDoctorDays: doctorDays });
    });

  // If the parents have marked a dose as taken, the baby has also received all doses before it.
  const lastMarkedIndex = vaccineDoses.findLastIndex(({ parentDates }) => parentDates);
  const minReceivedCount = Math.max(givenCount, lastMarkedIndex + 1);
  // First assume that the baby has received as few doses as possible. If no guess agrees with the parents, assume one
  // more dose.
  for (let receivedCount = minReceivedCount; receivedCount <= vaccineDoses.length; receivedCount++) {
    const possibleGuesses = createGuesses(receivedCount).filter(agreesWithParents);
    if (possibleGuesses.length) return pickMostLikely(possibleGuesses);
  }
  // No guess agrees with the parents' dates, so ignore these dates.
  return pickMostLikely(createGuesses(minReceivedCount));
}

type ConsistencyOptions = {
  dose: ScheduledDose;
  /**
   * The day on which the doctor gave this dose, according to the guess. Missing if the guess doesn't contain the dose.
   */
  guessedDoctorDay?: Dayjs;
  /** All days on which the doctor gave this vaccine. */
  allDoctorDays: Dayjs[];
};

/**
 * If the doctor's day and the day that the parents remember differ by less than this number of days, both days belong
 * to the same dose.
 */
const sameDoseDays = 14;

/** Whether the parents' dates for a dose agree with a guess. */
function isConsistent({ dose: { parentDates }, guessedDoctorDay, allDoctorDays }: ConsistencyOptions): boolean {
  if (!parentDates) return true;
  const { rememberedDay, latestPossibleDay } = parentDates;
  if (guessedDoctorDay) return !guessedDoctorDay.isAfter(latestPossibleDay);
  // According to the guess, another doctor gave this dose. This is wrong if this doctor gave the vaccine at about the
  // time that the parents remember, because then the parents mean the dose of this doctor.
  const isFromThisDoctor = allDoctorDays.some(
    (day) => !day.isAfter(latestPossibleDay) && Math.abs(day.diff(rememberedDay, 'day')) < sameDoseDays,
  );
  return !isFromThisDoctor;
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
 * The doctor has most likely given the doses that the parents haven't marked, and least likely those that the parents
 * have marked as skipped. The values of `DoseStatuses` increase in this order. So the guess with the lowest sum is the
 * most likely one.
 */
function pickMostLikely(guesses: Guess[]): Guess {
  const sumStatuses = (guess: Guess) =>
    guess.reduce((sum, { entry }) => sum + (entry.status ?? DoseStatuses.notTaken), 0);
  const [mostLikelyGuess = []] = guesses.sort((a, b) => sumStatuses(a) - sumStatuses(b));
  return mostLikelyGuess;
}
