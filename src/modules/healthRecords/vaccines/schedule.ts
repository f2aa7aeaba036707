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
  doses.filter(({ entry }) => isEqualAsText(entry.id, vaccineID));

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
 * Parents may remember a wrong day. The error is less than four weeks, because two doses of a vaccine are at least four
 * weeks apart.
 */
const maxMemoryErrorDays = 27;

function getParentDates({ dateadministered, date }: ParentDose): ScheduledDose['parentDates'] {
  const rememberedDay = toPhilippineDay(dateadministered);
  const markedDay = toPhilippineDay(date);
  const latestDayByMemory = rememberedDay.add(maxMemoryErrorDays, 'day');
  // Parents only mark a dose after the baby has received it. So the baby can't have received the dose after
  // `markedDay`.
  const wasMarkedEarlier = markedDay.isBefore(latestDayByMemory) && !markedDay.isBefore(rememberedDay);
  return { rememberedDay, latestPossibleDay: wasMarkedEarlier ? markedDay : latestDayByMemory };
}

/** Returns the ids of the vaccines that the dose contained. A combined vaccine contains several. */
const getVaccineIds = ({ id, components = [] }: DoctorDose) => (components.length ? components : [id]);

/**
 * Marks the doses that the doctor has given in `scheduledDoses`. Returns the given doses that aren't in the schedule.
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
    const givenDays = givenVaccines
      .filter((givenVaccine) => givenVaccine.vaccineID === vaccineID)
      .map((givenVaccine) => toPhilippineDay(givenVaccine.doctorDose.date));
    const givenDoses = givenDosesByVaccine.get(vaccineID) ?? findGivenDoses(vaccineDoses, givenDays);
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
 * Finds out which scheduled doses of a vaccine the doctor gave on the given days. Tries all selections of doses that
 * don't contradict what the parents have marked. Returns the selection that needs the fewest received doses in total.
 */
function findGivenDoses(vaccineDoses: ScheduledDose[], givenDays: Dayjs[]): ScheduledDose[] {
  const givenCount = Math.min(givenDays.length, vaccineDoses.length);
  const lastMarkedIndex = vaccineDoses.findLastIndex(({ parentDates }) => parentDates);
  const minReceivedCount = Math.max(givenCount, lastMarkedIndex + 1);
  const agreesWithParents = (selection: ScheduledDose[]) =>
    vaccineDoses.every((dose) => {
      const selectedIndex = selection.indexOf(dose);
      return isConsistent({ dose, givenDay: givenDays[selectedIndex], allGivenDays: givenDays });
    });

  for (let receivedCount = minReceivedCount; receivedCount <= vaccineDoses.length; receivedCount++) {
    const receivedDoses = vaccineDoses.slice(0, receivedCount);
    const possibleSelections = createSelections(receivedDoses, givenCount).filter(agreesWithParents);
    if (possibleSelections.length) return pickLeastMarked(possibleSelections);
  }
  const receivedDoses = vaccineDoses.slice(0, minReceivedCount);
  return pickLeastMarked(createSelections(receivedDoses, givenCount));
}

type ConsistencyOptions = {
  dose: ScheduledDose;
  /** The day on which the doctor may have given the dose. Missing if the doctor hasn't given it. */
  givenDay?: Dayjs;
  /** All days on which the doctor gave this vaccine. */
  allGivenDays: Dayjs[];
};

/**
 * If the doctor's day and the day that the parents remember differ by less than this number of days, both days belong
 * to the same dose.
 */
const sameDoseDays = 14;

/** Whether the parents' information about a dose can be correct if the doctor gave the dose on the given day. */
function isConsistent({ dose: { parentDates }, givenDay, allGivenDays }: ConsistencyOptions): boolean {
  if (!parentDates) return true;
  const { rememberedDay, latestPossibleDay } = parentDates;
  if (givenDay) return !givenDay.isAfter(latestPossibleDay);
  const hasDoctorGivenDose = allGivenDays.some(
    (day) => !day.isAfter(latestPossibleDay) && Math.abs(day.diff(rememberedDay, 'day')) < sameDoseDays,
  );
  return !hasDoctorGivenDose;
}

/** Returns all possible selections of `count` doses. The doses of each selection are in their original order. */
function createSelections(doses: ScheduledDose[], count: number): ScheduledDose[][] {
  if (!count) return [[]];
  return doses.flatMap((firstDose, index) => {
    const laterDoses = doses.slice(index + 1);
    return createSelections(laterDoses, count - 1).map((selection) => [firstDose, ...selection]);
  });
}

/**
 * Returns the selection with the most doses that the parents haven't marked, because the doctor probably gave those
 * doses. A dose that the parents have marked as skipped is the least likely, because "skipped" is the highest status
 * value.
 */
function pickLeastMarked(selections: ScheduledDose[][]): ScheduledDose[] {
  const sumStatuses = (selection: ScheduledDose[]) =>
    selection.reduce((sum, { entry }) => sum + (entry.status ?? DoseStatuses.notTaken), 0);
  const [leastMarked = []] = selections.sort((a, b) => sumStatuses(a) - sumStatuses(b));
  return leastMarked;
}
