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
  /** Unlike `doseno`, this number always exists. */
  displayedDoseNumber: number;
  vaccineEntry: VaccineEntry;
  /** Only set if the parents have marked the dose as taken. */
  parentsEstimate?: ParentsEstimate;
};

type ParentsEstimate = {
  /** The vaccination day that the parents have entered. It can be too early. */
  enteredDay: Dayjs;
  latestPossibleDay: Dayjs;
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
 * Creates the baby's vaccination schedule with the status of each dose. The doctor's records don't contain dose
 * numbers, so this function finds the most likely dose in the schedule.
 */
export function fillSchedule(
  referenceDoses: ReferenceDose[],
  doctorDoses: DoctorDose[],
  parentDoses: ParentDose[],
  baby?: WithBirthdate,
) {
  const scheduledDoses = createScheduledDoses(referenceDoses, baby);
  applyParentDoses(scheduledDoses, parentDoses, baby);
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

function applyParentDoses(scheduledDoses: ScheduledDose[], parentDoses: ParentDose[], baby?: WithBirthdate): void {
  // If the parents have marked a dose several times, the newest mark replaces the others.
  for (const parentDose of sortOldestFirst(parentDoses)) {
    const scheduledDose = scheduledDoses.find(({ vaccineEntry: { id, doseno, vaccineType } }) =>
      isSameDose(parentDose, { immunizationid: id, doseno, type: vaccineType }),
    );
    if (!scheduledDose) continue;
    const { status } = parentDose;
    const day = toPhilippineDay(parentDose.dateadministered);
    const statusText = getDateStatus({ minAge: scheduledDose.vaccineEntry.minAge, status, day }, baby);
    Object.assign(scheduledDose.vaccineEntry, { status, value: [statusText] });
    scheduledDose.parentsEstimate = status === DoseStatuses.taken ? createParentsEstimate(parentDose) : undefined;
  }
}

/** The entered day can be too early. But if a vaccination was even later than this, it can be the next dose. */
const maxDaysAfterEnteredDay = 27;

function createParentsEstimate({ dateadministered, date }: ParentDose): ParentsEstimate {
  const enteredDay = toPhilippineDay(dateadministered);
  const latestPlausibleDay = enteredDay.add(maxDaysAfterEnteredDay, 'day');
  // Parents mark a dose as taken after the vaccination, so the day of the mark can be an earlier limit.
  const markDay = toPhilippineDay(date);
  const isMarkDayPlausible = !markDay.isBefore(enteredDay);
  const isEarlierLimit = isMarkDayPlausible && markDay.isBefore(latestPlausibleDay);
  return { enteredDay, latestPossibleDay: isEarlierLimit ? markDay : latestPlausibleDay };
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
        title: vaccineDoses[0]?.title,
        isPartOfCombinedVaccine: !!doctorDose.components?.length,
      });
    }
  }
  return additionalDoses;
}

/** Doses that the doctor may have recorded, with the recorded day of each dose. */
type Assignment = Map<ScheduledDose, Dayjs | undefined>;

/**
 * Finds the doses that most likely belong to the days that the doctor has recorded. For example, two days can belong to
 * the doses 1 and 2, 1 and 3, or 2 and 3, because another doctor may have given the remaining dose.
 */
function findRecordedDoses(vaccineDoses: ScheduledDose[], recordedDays: Dayjs[]): ScheduledDose[] {
  // Babies receive the doses in the order of the schedule. So if the parents have marked a dose as taken, the baby has
  // also received all doses before it.
  const lastTakenIndex = vaccineDoses.findLastIndex(({ parentsEstimate }) => parentsEstimate);
  const recordedCount = Math.min(recordedDays.length, vaccineDoses.length);
  const minReceivedCount = Math.max(recordedCount, lastTakenIndex + 1);

  // First assume that the baby has received as few doses as possible. If that contradicts the parents' dates, assume
  // one more dose.
  for (let receivedCount = minReceivedCount; receivedCount <= vaccineDoses.length; receivedCount++) {
    const receivedDoses = vaccineDoses.slice(0, receivedCount);
    const plausibleAssignments = createAssignments(receivedDoses, recordedDays).filter((assignment) =>
      vaccineDoses.every((dose) => agreesWithParents(dose, assignment, recordedDays)),
    );
    if (plausibleAssignments.length) return pickMostLikely(plausibleAssignments);
  }
  // All assignments contradict the parents' dates, so ignore these dates.
  const receivedDoses = vaccineDoses.slice(0, minReceivedCount);
  return pickMostLikely(createAssignments(receivedDoses, recordedDays));
}

/** Returns all possible ways to assign the recorded days to the doses. An earlier day belongs to an earlier dose. */
function createAssignments(receivedDoses: ScheduledDose[], recordedDays: Dayjs[]): Assignment[] {
  const recordedCount = Math.min(recordedDays.length, receivedDoses.length);
  const combinations = createCombinations(receivedDoses, recordedCount);
  return combinations.map((doses) => new Map(doses.map((dose, index) => [dose, recordedDays[index]])));
}

function agreesWithParents(dose: ScheduledDose, assignment: Assignment, recordedDays: Dayjs[]): boolean {
  const { parentsEstimate } = dose;
  if (!parentsEstimate) return true;
  const assignedDay = assignment.get(dose);
  if (assignedDay) return isEarlyEnough(assignedDay, parentsEstimate);
  // Without an assigned day, another doctor must have given the dose. So the parents can't mean a recorded day.
  return !recordedDays.some((recordedDay) => isProbablySameVaccination(recordedDay, parentsEstimate));
}

const isEarlyEnough = (recordedDay: Dayjs, { latestPossibleDay }: ParentsEstimate) =>
  !recordedDay.isAfter(latestPossibleDay);

const minDaysBetweenDoses = 14;

function isProbablySameVaccination(recordedDay: Dayjs, parentsEstimate: ParentsEstimate): boolean {
  const daysApart = Math.abs(recordedDay.diff(parentsEstimate.enteredDay, 'day'));
  return isEarlyEnough(recordedDay, parentsEstimate) && daysApart < minDaysBetweenDoses;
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
 * The doctor's records most likely belong to doses that the parents haven't marked (status 0), less likely to doses
 * that they have marked as taken (1), and least likely to skipped doses (2).
 */
function pickMostLikely(assignments: Assignment[]): ScheduledDose[] {
  const sumStatuses = (doses: ScheduledDose[]) =>
    doses.reduce((sum, { vaccineEntry }) => sum + (vaccineEntry.status ?? DoseStatuses.notTaken), 0);
  const assignedDoses = assignments.map((assignment) => [...assignment.keys()]);
  const [mostLikelyDoses = []] = assignedDoses.sort((a, b) => sumStatuses(a) - sumStatuses(b));
  return mostLikelyDoses;
}
