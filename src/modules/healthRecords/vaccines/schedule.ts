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
  /** This estimate only exists if the parents have marked the dose as taken. */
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

/** Parents can remember a day that is too early. But a dose that was given four weeks later can be the next dose. */
const maxDaysAfterRememberedDay = 27;

function createParentsEstimate({ dateadministered, date }: ParentDose): ScheduledDose['parentsEstimate'] {
  const rememberedDay = toPhilippineDay(dateadministered);
  const latestExpectedDay = rememberedDay.add(maxDaysAfterRememberedDay, 'day');
  const markedDay = toPhilippineDay(date);
  const isMarkedInBetween = !markedDay.isBefore(rememberedDay) && markedDay.isBefore(latestExpectedDay);
  // Parents mark a dose after the baby has received it, so the baby can't have received it after `markedDay`.
  return { rememberedDay, latestPossibleDay: isMarkedInBetween ? markedDay : latestExpectedDay };
}

/** A combined vaccine contains several vaccines. */
const getVaccineIds = ({ id, components = [] }: DoctorDose) => (components.length ? components : [id]);

/** Returns the doctor's doses that aren't in the schedule. */
function addDoctorDoses(scheduledDoses: ScheduledDose[], doctorDoses: DoctorDose[]): AdditionalDose[] {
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

/** The doses that this doctor may have given, with the day of each dose. */
type Assignment = Map<ScheduledDose, Dayjs | undefined>;

/**
 * Guesses which doses this doctor gave on `recordedDays`. For example, two days can belong to the doses 1 and 2, 1 and
 * 3, or 2 and 3, because another doctor may have given the remaining dose.
 */
function findRecordedDoses(vaccineDoses: ScheduledDose[], recordedDays: Dayjs[]): ScheduledDose[] {
  const recordedCount = Math.min(recordedDays.length, vaccineDoses.length);
  /** An earlier day always belongs to an earlier dose. */
  const createAssignments = (receivedDoses: ScheduledDose[]): Assignment[] => {
    const combinations = createCombinations(receivedDoses, recordedCount);
    return combinations.map((doses) => new Map(doses.map((dose, index) => [dose, recordedDays[index]])));
  };
  // Babies receive the doses in the order of the schedule. So if the parents have marked a dose as taken, the baby has
  // also received all doses before it.
  const lastMarkedIndex = vaccineDoses.findLastIndex(({ parentsEstimate }) => parentsEstimate);
  const minReceivedCount = Math.max(recordedCount, lastMarkedIndex + 1);

  // First assume that the baby has received as few doses as possible. If that contradicts the parents' dates, assume
  // one more dose.
  for (let receivedCount = minReceivedCount; receivedCount <= vaccineDoses.length; receivedCount++) {
    const assignments = createAssignments(vaccineDoses.slice(0, receivedCount));
    const plausibleAssignments = assignments.filter((assignment) =>
      vaccineDoses.every((dose) => agreesWithParents({ dose, assignedDay: assignment.get(dose), recordedDays })),
    );
    if (plausibleAssignments.length) return pickMostLikely(plausibleAssignments);
  }
  // Nothing agrees with the parents' dates, so ignore them.
  return pickMostLikely(createAssignments(vaccineDoses.slice(0, minReceivedCount)));
}

/** If the doctor's day and the parents' day are closer than this, they belong to the same dose. */
const minDaysBetweenDoses = 14;

type AgreementOptions = {
  dose: ScheduledDose;
  /** Missing if another doctor gave the dose. */
  assignedDay?: Dayjs;
  /** All days on which this doctor gave the vaccine. */
  recordedDays: Dayjs[];
};

/** Without `assignedDay`, checks whether another doctor can have given the dose. */
function agreesWithParents({ dose, assignedDay, recordedDays }: AgreementOptions): boolean {
  if (!dose.parentsEstimate) return true;
  const { rememberedDay, latestPossibleDay } = dose.parentsEstimate;
  const isEarlyEnough = (day: Dayjs) => !day.isAfter(latestPossibleDay);
  if (assignedDay) return isEarlyEnough(assignedDay);
  // If this doctor gave the vaccine around the remembered day, the parents remember that dose.
  const wasGivenByThisDoctor = recordedDays.some((recordedDay) => {
    const daysApart = Math.abs(recordedDay.diff(rememberedDay, 'day'));
    return isEarlyEnough(recordedDay) && daysApart < minDaysBetweenDoses;
  });
  return !wasGivenByThisDoctor;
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
 * This doctor most likely gave doses that the parents haven't marked (status 0), less likely doses that they have
 * marked as taken (1), and least likely skipped doses (2).
 */
function pickMostLikely(assignments: Assignment[]): ScheduledDose[] {
  const sumStatuses = (doses: ScheduledDose[]) =>
    doses.reduce((sum, { vaccineEntry }) => sum + (vaccineEntry.status ?? DoseStatuses.notTaken), 0);
  const assignedDoses = assignments.map((assignment) => [...assignment.keys()]);
  const [mostLikelyDoses = []] = assignedDoses.sort((a, b) => sumStatuses(a) - sumStatuses(b));
  return mostLikelyDoses;
}
