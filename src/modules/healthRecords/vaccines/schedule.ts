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
  vaccineEntry: VaccineEntry;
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
  vaccineEntry: VaccineEntry;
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
  doses.filter(({ vaccineEntry: { id: entryVaccineID } }) => isEqualAsText(entryVaccineID, vaccineID));

/**
 * Creates the baby's vaccination schedule, and adds the status of each dose from the parents' and the doctor's records.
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

/** Adds the status and the date that the parents have selected for the baby's doses to `scheduledDoses`. */
function addMarkedDoses(scheduledDoses: ScheduledDose[], markedDoses: ParentDose[], baby?: WithBirthdate): void {
  // If the parents have marked a dose several times, the newest mark replaces the others.
  for (const markedDose of sortOldestFirst(markedDoses)) {
    const scheduledDose = scheduledDoses.find(({ vaccineEntry: { id, doseno, vaccineType } }) =>
      isSameDose(markedDose, { immunizationid: id, doseno, type: vaccineType }),
    );
    if (!scheduledDose) continue;
    const { status } = markedDose;
    const day = toPhilippineDay(markedDose.dateadministered);
    const statusText = getDateStatus({ minAge: scheduledDose.vaccineEntry.minAge, status, day }, baby);
    Object.assign(scheduledDose.vaccineEntry, { status, value: [statusText] });
    scheduledDose.parentsEstimate = status === DoseStatuses.taken ? createParentsEstimate(markedDose) : undefined;
  }
}

/**
 * Parents may remember a day that is too early, so the baby may have received the dose up to this many days later. A
 * day after that can belong to the next dose, because doses of a vaccine can be four weeks apart.
 */
const maxDaysAfterRememberedDay = 27;

function createParentsEstimate({ dateadministered, date }: ParentDose): ScheduledDose['parentsEstimate'] {
  const rememberedDay = toPhilippineDay(dateadministered);
  const latestExpectedDay = rememberedDay.add(maxDaysAfterRememberedDay, 'day');
  const markedDay = toPhilippineDay(date);
  const isMarkedInBetween = !markedDay.isBefore(rememberedDay) && markedDay.isBefore(latestExpectedDay);
  // Parents mark a dose after the baby has received it, so the baby can't have received it after `markedDay`.
  return { rememberedDay, latestPossibleDay: isMarkedInBetween ? markedDay : latestExpectedDay };
}

/** Returns the ids of the vaccines that the dose contained. A combined vaccine contains several. */
const getVaccineIds = ({ id, components = [] }: DoctorDose) => (components.length ? components : [id]);

/**
 * Updates the entries of the scheduled doses that the doctor has given. Returns the doctor's doses that aren't in the
 * schedule.
 */
function addDoctorDoses(scheduledDoses: ScheduledDose[], doctorDoses: DoctorDose[]): AdditionalDose[] {
  const additionalDoses: AdditionalDose[] = [];
  const vaccinations = sortOldestFirst(doctorDoses).flatMap((doctorDose) =>
    getVaccineIds(doctorDose).map((id) => ({ vaccineID: String(id), doctorDose })),
  );
  /** The scheduled doses that the doctor has given, by vaccine id. The loop removes each dose after updating it. */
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
      additionalDoses.push({
        vaccineEntry: { id: vaccineID, label: getTitle(doctorDose), vaccineName: doctorDose.name, ...takenFields },
        title: vaccineDoses[0]?.title,
        isPartOfCombinedVaccine: !!doctorDose.components?.length,
      });
    }
  }
  return additionalDoses;
}

/** Assigns each day in this doctor's records to one dose. Doses without a day may come from another doctor. */
type Assignment = Map<ScheduledDose, Dayjs | undefined>;

/**
 * Returns the doses that most likely belong to `recordedDays`, the days on which this doctor gave the vaccine. For
 * example, two days can belong to the doses 1 and 2, 1 and 3, or 2 and 3, because another doctor may have given the
 * remaining dose. The result agrees with the parents' dates if possible.
 */
function findRecordedDoses(vaccineDoses: ScheduledDose[], recordedDays: Dayjs[]): ScheduledDose[] {
  const recordedCount = Math.min(recordedDays.length, vaccineDoses.length);
  /** Returns all possible ways to assign the recorded days to the doses, in the order of the schedule. */
  const createAssignments = (receivedDoses: ScheduledDose[]): Assignment[] => {
    const combinations = createCombinations(receivedDoses, recordedCount);
    return combinations.map((doses) => new Map(doses.map((dose, index) => [dose, recordedDays[index]])));
  };
  // Babies receive the doses in the order of the schedule. So if the parents have marked a dose as taken, the baby has
  // also received all doses before it.
  const lastMarkedIndex = vaccineDoses.findLastIndex(({ parentsEstimate }) => parentsEstimate);
  const minReceivedCount = Math.max(recordedCount, lastMarkedIndex + 1);

  // First assume that the baby has received as few doses as possible. If all assignments contradict the parents' dates,
  // assume one more dose.
  for (let receivedCount = minReceivedCount; receivedCount <= vaccineDoses.length; receivedCount++) {
    const assignments = createAssignments(vaccineDoses.slice(0, receivedCount));
    const plausibleAssignments = assignments.filter((assignment) =>
      vaccineDoses.every((dose) => agreesWithParents({ dose, assignedDay: assignment.get(dose), recordedDays })),
    );
    if (plausibleAssignments.length) return pickMostLikely(plausibleAssignments);
  }
  // The parents' dates contradict all assignments, so ignore these dates.
  return pickMostLikely(createAssignments(vaccineDoses.slice(0, minReceivedCount)));
}

/**
 * If the day in the doctor's records and the day that the parents remember are fewer days apart than this, they belong
 * to the same dose.
 */
const minDaysBetweenDoses = 14;

type AgreementOptions = {
  dose: ScheduledDose;
  /** Missing if another doctor may have given the dose. */
  assignedDay?: Dayjs;
  /** All days on which this doctor gave the vaccine. */
  recordedDays: Dayjs[];
};

/**
 * Whether the baby can have received the dose on `assignedDay`, according to the parents. Without `assignedDay`,
 * returns whether another doctor can have given the dose.
 */
function agreesWithParents({ dose, assignedDay, recordedDays }: AgreementOptions): boolean {
  if (!dose.parentsEstimate) return true;
  const { rememberedDay, latestPossibleDay } = dose.parentsEstimate;
  const isEarlyEnough = (day: Dayjs) => !day.isAfter(latestPossibleDay);
  if (assignedDay) return isEarlyEnough(assignedDay);
  // If this doctor gave the vaccine around the day that the parents remember, it wasn't another doctor.
  const wasGivenByThisDoctor = recordedDays.some((recordedDay) => {
    const daysApart = Math.abs(recordedDay.diff(rememberedDay, 'day'));
    return isEarlyEnough(recordedDay) && daysApart < minDaysBetweenDoses;
  });
  return !wasGivenByThisDoctor;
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
 * Returns the doses of the most likely assignment. This doctor most likely gave doses that the parents haven't marked
 * (status 0), less likely doses that they have marked as taken (1), and least likely skipped doses (2).
 */
function pickMostLikely(assignments: Assignment[]): ScheduledDose[] {
  const sumStatuses = (doses: ScheduledDose[]) =>
    doses.reduce((sum, { vaccineEntry }) => sum + (vaccineEntry.status ?? DoseStatuses.notTaken), 0);
  const assignedDoses = assignments.map((assignment) => [...assignment.keys()]);
  const [mostLikelyDoses = []] = assignedDoses.sort((a, b) => sumStatuses(a) - sumStatuses(b));
  return mostLikelyDoses;
}
