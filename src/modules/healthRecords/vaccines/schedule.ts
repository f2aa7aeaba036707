import type { Dayjs } from 'dayjs';

import { toInstant } from '@/core/dates/instants';

import { toPhilippineDay } from '../babies/age';
import type { DoctorDose, ParentEnteredDose, ReferenceDose } from '../schemas';
import { getDateStatus, isEqualAsText, isSameDose } from './doses';
import { DoseStatuses, type VaccineEntry, type WithBirthdate } from './types';

export type ScheduleArgs = Parameters<typeof fillSchedule>;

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
  enteredDay: Dayjs;
  /** The vaccination can have been later than `enteredDay`, but not later than this day. */
  latestPossibleDay: Dayjs;
};

/** A dose that the doctor has recorded, but that isn't in the vaccination schedule. */
type AdditionalDose = {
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
export function fillSchedule(
  referenceDoses: ReferenceDose[],
  doctorDoses: DoctorDose[],
  parentEnteredDoses: ParentEnteredDose[],
  baby?: WithBirthdate,
) {
  const scheduledDoses = createScheduledDoses(referenceDoses, baby);
  applyParentEnteredDoses(scheduledDoses, parentEnteredDoses, baby);
  const additionalDoses = applyDoctorDoses(scheduledDoses, doctorDoses);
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

function applyParentEnteredDoses(
  scheduledDoses: ScheduledDose[],
  parentEnteredDoses: ParentEnteredDose[],
  baby?: WithBirthdate,
): void {
  // If the parents have marked a dose several times, the newest mark replaces the others.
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

/** Parents can enter a day that is too early. But a vaccination four weeks later can be the next dose. */
const maxDaysAfterEnteredDay = 27;

function createParentEnteredVaccination({ dateadministered, date }: ParentEnteredDose): ParentEnteredVaccination {
  const enteredDay = toPhilippineDay(dateadministered);
  const lastDayBeforeNextDose = enteredDay.add(maxDaysAfterEnteredDay, 'day');
  const dayMarkedAsTaken = toPhilippineDay(date);
  const wasMarkedBeforeVaccination = dayMarkedAsTaken.isBefore(enteredDay);
  if (wasMarkedBeforeVaccination) return { enteredDay, latestPossibleDay: lastDayBeforeNextDose };
  // Parents mark a dose as taken after the vaccination, so the vaccination can't be later than `dayMarkedAsTaken`.
  const wasMarkedBeforeNextDose = dayMarkedAsTaken.isBefore(lastDayBeforeNextDose);
  return { enteredDay, latestPossibleDay: wasMarkedBeforeNextDose ? dayMarkedAsTaken : lastDayBeforeNextDose };
}

/** A dose of a combined vaccine counts as a dose of each vaccine in it. */
const getVaccineIds = ({ id, components = [] }: DoctorDose) => (components.length ? components : [id]);

/** Updates the scheduled doses that the doctor has recorded. Returns the recorded doses that aren't in the schedule. */
function applyDoctorDoses(scheduledDoses: ScheduledDose[], doctorDoses: DoctorDose[]): AdditionalDose[] {
  const additionalDoses: AdditionalDose[] = [];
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
      additionalDoses.push({
        vaccineEntry: { id: vaccineID, label: getTitle(doctorDose), vaccineName: doctorDose.name, ...takenFields },
        scheduledVaccineTitle: vaccineDoses[0]?.title,
        isPartOfCombinedVaccine: !!doctorDose.components?.length,
      });
    }
  }
  return additionalDoses;
}

/** One possible way to match the days in the doctor's records to the doses in the schedule. */
type Assignment = Map<ScheduledDose, Dayjs | undefined>;

/**
 * Finds the most likely dose for each day in the doctor's records. If another doctor has given one of three doses, two
 * recorded days can belong to the doses 1 and 2, 1 and 3, or 2 and 3.
 */
function findRecordedDoses(vaccineDoses: ScheduledDose[], recordedDays: Dayjs[]): ScheduledDose[] {
  // Babies receive the doses in the order of the schedule. So if the parents have marked a dose as taken, the baby has
  // also received all doses before it.
  const lastTakenIndex = vaccineDoses.findLastIndex((dose) => dose.parentEnteredVaccination);
  const recordedCount = Math.min(recordedDays.length, vaccineDoses.length);
  const minReceivedCount = Math.max(recordedCount, lastTakenIndex + 1);

  // First assume that the baby has received as few doses as possible. If no assignment then agrees with the parents,
  // assume one more dose.
  for (let receivedCount = minReceivedCount; receivedCount <= vaccineDoses.length; receivedCount++) {
    const receivedDoses = vaccineDoses.slice(0, receivedCount);
    const assignments = createAssignments(receivedDoses, recordedDays);
    const plausibleAssignments = assignments.filter((assignment) =>
      vaccineDoses.every((dose) => agreesWithParents(assignment, dose, recordedDays)),
    );
    if (plausibleAssignments.length) return pickMostLikely(plausibleAssignments);
  }
  // No assignment agrees with the parents, so ignore the parents and assume as few received doses as possible.
  const receivedDoses = vaccineDoses.slice(0, minReceivedCount);
  return pickMostLikely(createAssignments(receivedDoses, recordedDays));
}

/** Returns all possible ways to assign the recorded days to the doses. An earlier day belongs to an earlier dose. */
function createAssignments(receivedDoses: ScheduledDose[], recordedDays: Dayjs[]): Assignment[] {
  const recordedCount = Math.min(recordedDays.length, receivedDoses.length);
  const combinations = createCombinations(receivedDoses, recordedCount);
  return combinations.map((doses) => new Map(doses.map((dose, index) => [dose, recordedDays[index]])));
}

function agreesWithParents(assignment: Assignment, dose: ScheduledDose, recordedDays: Dayjs[]): boolean {
  const { parentEnteredVaccination } = dose;
  if (!parentEnteredVaccination) return true;
  const assignedDay = assignment.get(dose);
  if (assignedDay) return !assignedDay.isAfter(parentEnteredVaccination.latestPossibleDay);
  // Without a day, the assignment assumes that another doctor has given the dose. A matching record contradicts this.
  const hasMatchingRecord = recordedDays.some((day) => isProbablySameVaccination(day, parentEnteredVaccination));
  return !hasMatchingRecord;
}

const minDaysBetweenDoses = 14;

function isProbablySameVaccination(
  recordedDay: Dayjs,
  { enteredDay, latestPossibleDay }: ParentEnteredVaccination,
): boolean {
  const daysApart = Math.abs(recordedDay.diff(enteredDay, 'day'));
  return !recordedDay.isAfter(latestPossibleDay) && daysApart < minDaysBetweenDoses;
}

/** The doses of each combination keep their order. */
function createCombinations(doses: ScheduledDose[], count: number): ScheduledDose[][] {
  if (!count) return [[]];
  return doses.flatMap((firstDose, index) => {
    const laterDoses = doses.slice(index + 1);
    return createCombinations(laterDoses, count - 1).map((otherDoses) => [firstDose, ...otherDoses]);
  });
}

/**
 * Returns the doses of the assignment with the lowest sum of statuses. The doctor has most likely given doses that the
 * parents haven't marked (0), less likely doses that they have marked as taken (1), and least likely skipped doses (2).
 */
function pickMostLikely(assignments: Assignment[]): ScheduledDose[] {
  const sumStatuses = (doses: ScheduledDose[]) =>
    doses.reduce((sum, { vaccineEntry }) => sum + (vaccineEntry.status ?? DoseStatuses.notTaken), 0);
  const assignedDoses = assignments.map((assignment) => [...assignment.keys()]);
  const [mostLikelyDoses = []] = assignedDoses.sort((a, b) => sumStatuses(a) - sumStatuses(b));
  return mostLikelyDoses;
}
