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
  /** Only exists if the parents have marked the dose as taken. */
  parentDates?: {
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
 * Adds the parents' and the doctor's doses to the vaccination schedule. Only the parents' doses contain the dose number
 * of the schedule. For each of the doctor's doses, this function finds the most likely dose in the schedule.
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
    scheduledDoses.push({ title, displayedDoseNumber: previousDoses.length + 1, entry });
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
 * The largest error that the app expects if parents remember a day that is too early. Doses of a vaccine can be four
 * weeks apart, so with a larger error, the day could belong to the next dose.
 */
const maxDaysTooEarly = 27;

function getParentDates({ dateadministered, date }: ParentDose): ScheduledDose['parentDates'] {
  const rememberedDay = toPhilippineDay(dateadministered);
  const latestExpectedDay = rememberedDay.add(maxDaysTooEarly, 'day');
  // Parents mark a dose after the baby has received it, so the baby received the dose on `markedDay` or earlier.
  const markedDay = toPhilippineDay(date);
  // A `markedDay` before `rememberedDay` must be wrong, so ignore it.
  const isMarkedDayPlausible = !markedDay.isBefore(rememberedDay);
  const isMarkedEarlier = markedDay.isBefore(latestExpectedDay);
  return { rememberedDay, latestPossibleDay: isMarkedDayPlausible && isMarkedEarlier ? markedDay : latestExpectedDay };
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
  /** The scheduled doses that the doctor has given and that the loop still has to update, by vaccine id. */
  const dosesToUpdateByVaccine = new Map<string, ScheduledDose[]>();

  for (const { vaccineID, doctorDose } of givenVaccines) {
    const vaccineDoses = filterByVaccine(scheduledDoses, vaccineID);
    const doctorDays = givenVaccines
      .filter((givenVaccine) => givenVaccine.vaccineID === vaccineID)
      .map((givenVaccine) => toPhilippineDay(givenVaccine.doctorDose.date));
    const dosesToUpdate = dosesToUpdateByVaccine.get(vaccineID) ?? findGivenDoses(vaccineDoses, doctorDays);
    const [scheduledDose, ...remainingDoses] = dosesToUpdate;
    dosesToUpdateByVaccine.set(vaccineID, remainingDoses);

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
 * The scheduled doses of one vaccine that this doctor may have given, in the order of the days on which the doctor gave
 * them.
 */
type AssumedDoses = ScheduledDose[];

/**
 * Returns the scheduled doses that this doctor most likely gave on `doctorDays`. Other doctors may have given doses
 * too. For example, if this doctor gave two of three doses, these can be the doses 1 and 2, 1 and 3, or 2 and 3. The
 * result agrees with the parents' dates if possible.
 */
function findGivenDoses(vaccineDoses: ScheduledDose[], doctorDays: Dayjs[]): AssumedDoses {
  const givenCount = Math.min(doctorDays.length, vaccineDoses.length);
  // Babies receive the doses in the order of the schedule. So if the parents have marked a dose as taken, the baby has
  // also received all doses before it.
  const lastMarkedIndex = vaccineDoses.findLastIndex(({ parentDates }) => parentDates);
  const minReceivedCount = Math.max(givenCount, lastMarkedIndex + 1);
  const createPossibilities = (receivedCount: number): AssumedDoses[] => {
    const receivedDoses = vaccineDoses.slice(0, receivedCount);
    return createCombinations(receivedDoses, givenCount);
  };

  // First assume that the baby has received as few doses as possible. If this contradicts the parents' dates, assume
  // one more dose.
  for (let receivedCount = minReceivedCount; receivedCount <= vaccineDoses.length; receivedCount++) {
    const possibilities = createPossibilities(receivedCount).filter((assumedDoses) =>
      vaccineDoses.every((dose) => agreesWithParents({ dose, assumedDoses, doctorDays })),
    );
    if (possibilities.length) return pickMostLikely(possibilities);
  }
  // The parents' dates contradict all possibilities, so ignore these dates.
  return pickMostLikely(createPossibilities(minReceivedCount));
}

/**
 * If the doctor's day and the day that the parents remember are fewer days apart than this, they belong to the same
 * dose.
 */
const minDaysBetweenDoses = 14;

type AgreementOptions = {
  dose: ScheduledDose;
  assumedDoses: AssumedDoses;
  /** All days on which this doctor gave the vaccine. */
  doctorDays: Dayjs[];
};

function agreesWithParents({ dose, assumedDoses, doctorDays }: AgreementOptions): boolean {
  if (!dose.parentDates) return true;
  const { rememberedDay, latestPossibleDay } = dose.parentDates;
  const isFromThisDoctor = assumedDoses.includes(dose);
  if (isFromThisDoctor) {
    const doctorDay = doctorDays[assumedDoses.indexOf(dose)];
    return !doctorDay?.isAfter(latestPossibleDay);
  }
  // If another doctor gave this dose, this doctor can't have given the vaccine at about the time that the parents
  // remember.
  const hasMatchingDoctorDay = doctorDays.some(
    (doctorDay) =>
      !doctorDay.isAfter(latestPossibleDay) && Math.abs(doctorDay.diff(rememberedDay, 'day')) < minDaysBetweenDoses,
  );
  return !hasMatchingDoctorDay;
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
 * Prefers doses that the parents haven't marked, then doses marked as taken, and then skipped doses. The values of
 * `DoseStatuses` increase in this order, so the possibility with the lowest sum is the most likely one.
 */
function pickMostLikely(possibilities: AssumedDoses[]): AssumedDoses {
  const sumStatuses = (assumedDoses: AssumedDoses) =>
    assumedDoses.reduce((sum, { entry }) => sum + (entry.status ?? DoseStatuses.notTaken), 0);
  const [mostLikelyDoses = []] = possibilities.sort((a, b) => sumStatuses(a) - sumStatuses(b));
  return mostLikelyDoses;
}
