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
    /** The last day on which the baby can have received the dose. */
    latestPossibleDay: Dayjs;
  };
};

/** A dose that the doctor has recorded, but that doesn't belong to any dose of the schedule. */
type AdditionalDose = {
  entry: VaccineEntry;
  /** The name of the vaccine. Missing if the schedule doesn't contain this vaccine at all. */
  title?: string;
  /** Whether the vaccine was a part of a combined vaccine. */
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
 * Adds the doses that the baby has received to the vaccination schedule. A dose of the parents contains its number in
 * the schedule. A dose of the doctor doesn't, so this function finds the dose of the schedule that it probably was.
 */
export function fillSchedule(
  reference: ReferenceDose[],
  doctorDoses: DoctorDose[],
  parentDoses: ParentDose[],
  baby?: WithBirthdate,
) {
  const scheduledDoses = createScheduledDoses(reference, baby);
  addParentDoses(scheduledDoses, parentDoses, baby);
  const additionalDoses = addDoctorDoses(scheduledDoses, doctorDoses);
  return { scheduledDoses, additionalDoses };
}

function createScheduledDoses(reference: ReferenceDose[], baby?: WithBirthdate): ScheduledDose[] {
  const scheduledDoses: ScheduledDose[] = [];
  for (const { data: vaccine, doseno, type: vaccineType, minage: minAge } of reference) {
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

/** Changes `scheduledDoses`. */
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
 * Parents may remember a wrong day. Two doses are at least four weeks apart, so a day further away belongs to another
 * dose.
 */
const maxMemoryErrorDays = 27;

function getParentDates({ dateadministered, date }: ParentDose): ScheduledDose['parentDates'] {
  const rememberedDay = toPhilippineDay(dateadministered);
  const markedDay = toPhilippineDay(date);
  const latestRealDay = rememberedDay.add(maxMemoryErrorDays, 'day');
  // Parents only mark a dose after the baby has received it.
  const wasMarkedEarlier = markedDay.isBefore(latestRealDay) && !markedDay.isBefore(rememberedDay);
  return { rememberedDay, latestPossibleDay: wasMarkedEarlier ? markedDay : latestRealDay };
}

/** Returns the ids of the vaccines that the dose contained. A combined vaccine contains several. */
const getVaccineIds = ({ id, components = [] }: DoctorDose) => (components.length ? components : [id]);

/** Changes `scheduledDoses`, and returns the doses that don't belong to any of them. */
function addDoctorDoses(scheduledDoses: ScheduledDose[], doctorDoses: DoctorDose[]): AdditionalDose[] {
  const additionalDoses: AdditionalDose[] = [];
  const givenVaccines = sortOldestFirst(doctorDoses).flatMap((doctorDose) =>
    getVaccineIds(doctorDose).map((id) => ({ vaccineID: String(id), doctorDose })),
  );
  /** For each vaccine, the scheduled doses that the doctor has given. The loop removes those that it has updated. */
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
 * Finds out which doses of a vaccine the doctor gave on the given days. Several selections of doses are possible if
 * they don't contradict what the parents have marked. Returns the one with which the baby has received the fewest
 * doses.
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

/** If the doctor gave the vaccine within this time of the day that the parents remember, they mean the same dose. */
const sameDoseDays = 14;

/** Whether the parents' information about a dose can be correct if the doctor gave the dose on the given day. */
function isConsistent({ dose: { parentDates }, givenDay, allGivenDays }: ConsistencyOptions): boolean {
  if (!parentDates) return true;
  const { rememberedDay, latestPossibleDay } = parentDates;
  if (givenDay) return !givenDay.isAfter(latestPossibleDay);
  const isDoctorsDose = allGivenDays.some(
    (day) => !day.isAfter(latestPossibleDay) && Math.abs(day.diff(rememberedDay, 'day')) < sameDoseDays,
  );
  return !isDoctorsDose;
}

/** Returns all ways to select the given number of doses. The selected doses stay in their order. */
function createSelections(doses: ScheduledDose[], count: number): ScheduledDose[][] {
  if (!count) return [[]];
  return doses.flatMap((firstDose, index) => {
    const laterDoses = doses.slice(index + 1);
    return createSelections(laterDoses, count - 1).map((selection) => [firstDose, ...selection]);
  });
}

/**
 * Prefers doses that the parents haven't marked, because the doctor probably gave those. Doses that they have marked as
 * skipped are the least likely.
 */
function pickLeastMarked(selections: ScheduledDose[][]): ScheduledDose[] {
  const sumStatuses = (selection: ScheduledDose[]) =>
    selection.reduce((sum, { entry }) => sum + (entry.status ?? DoseStatuses.notTaken), 0);
  const [leastMarked = []] = selections.sort((a, b) => sumStatuses(a) - sumStatuses(b));
  return leastMarked;
}
