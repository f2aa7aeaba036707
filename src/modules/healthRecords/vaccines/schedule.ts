import type { Dayjs } from 'dayjs';

import { toInstant } from '@/core/dates/instants';

import { toPhilippineDay } from '../babies/age';
import type { DoctorDose, ParentDose, ReferenceDose } from '../schemas';
import { getDateStatus, isSame, isSameDose } from './doses';
import { DoseStatuses, type VaccineEntry, type WithBirthdate } from './types';

export type Records = [reference: ReferenceDose[], doctors: DoctorDose[], parents: ParentDose[], baby?: WithBirthdate];

/** A dose of the schedule with what became of it. */
type Dose = {
  title: string;
  /** Counts the doses of its vaccine. */
  number: number;
  entry: VaccineEntry;
  /** When it was given, as the parent remembers, and the latest that it can have been. */
  marked?: { on: Dayjs; latest: Dayjs };
};

/** What the schedule has no dose left for; `title` where it knows the vaccine. */
type Surplus = { entry: VaccineEntry; title?: string; isComponent: boolean };

const titleOf = ({ abbreviation, name }: { abbreviation?: string; name: string }) => abbreviation || name;

const oldestFirst = <Record extends { date?: string }>(records: Record[]) => {
  const timeOf = ({ date = '' }: Record) => toInstant(date).valueOf() || 0;
  return [...records].sort((a, b) => timeOf(a) - timeOf(b));
};

const dosesOf = (doses: Dose[], id: string | number) => doses.filter(({ entry }) => isSame(entry.id, id));

/** Fills the schedule: the parent's marks name their doses, and the doctor's records find theirs. */
export function fillSchedule(...[reference, doctors, parents, baby]: Records) {
  const doses = openSchedule(reference, baby);
  takeMarks(doses, parents, baby);
  return { doses, surplus: takeRecords(doses, doctors) };
}

function openSchedule(reference: ReferenceDose[], baby?: WithBirthdate): Dose[] {
  const doses: Dose[] = [];
  for (const { data, doseno, type: vaccineType, minage: minAge } of reference) {
    const title = titleOf(data);
    const ofSchedule = { id: data.id, vaccineName: data.name, doseno, vaccineType, minAge };
    const entry = { ...ofSchedule, label: title, isEditable: true, value: [getDateStatus({ minAge }, baby)] };
    doses.push({ title, number: dosesOf(doses, data.id).length + 1, entry });
  }
  return doses;
}

function takeMarks(doses: Dose[], parents: ParentDose[], baby?: WithBirthdate): void {
  for (const mark of oldestFirst(parents)) {
    const isMarked = ({ entry: { id, doseno, vaccineType } }: Dose) =>
      isSameDose(mark, { immunizationid: id, doseno, type: vaccineType });
    const dose = doses.find(isMarked);
    if (!dose) continue;
    const { status, dateadministered } = mark;
    const value = [getDateStatus({ minAge: dose.entry.minAge, status, day: toPhilippineDay(dateadministered) }, baby)];
    Object.assign(dose.entry, { status, value });
    dose.marked = status === DoseStatuses.taken ? daysOf(mark) : undefined;
  }
}

/** A parent may be weeks off, but less than the four weeks between two doses. And she marks none before it is given. */
function daysOf({ dateadministered, date }: ParentDose) {
  const [on, markedOn] = [toPhilippineDay(dateadministered), toPhilippineDay(date)];
  const latest = on.add(27, 'day');
  return { on, latest: markedOn.isBefore(latest) && !markedOn.isBefore(on) ? markedOn : latest };
}

/** The vaccines that the doctor gave: a combination counts for each of its own. */
const vaccinesOf = ({ id, components = [] }: DoctorDose) => (components.length ? components : [id]);

function takeRecords(doses: Dose[], doctors: DoctorDose[]): Surplus[] {
  const surplus: Surplus[] = [];
  const given = oldestFirst(doctors).flatMap((record) => vaccinesOf(record).map((id) => ({ id: String(id), record })));
  const found = new Map<string, Dose[]>();
  for (const { id, record } of given) {
    const own = dosesOf(doses, id);
    const days = given.filter((other) => other.id === id).map((other) => toPhilippineDay(other.record.date));
    const left = found.get(id) ?? findDoses(own, days);
    found.set(id, left.slice(1));
    const value = [getDateStatus({ status: DoseStatuses.taken, day: toPhilippineDay(record.date) })];
    const taken = { isEditable: false, status: undefined, value };
    const entry = { id, label: titleOf(record), vaccineName: record.name, ...taken };
    if (left[0]) Object.assign(left[0].entry, taken);
    else surplus.push({ entry, title: own[0]?.title, isComponent: !!record.components?.length });
  }
  return surplus;
}

/**
 * Which of a vaccine's doses the doctor gave on these days. Both are in order, so there are few ways to lay the days on
 * the doses. Of those that agree with the parent's marks, it is one by which the fewest doses were given.
 */
function findDoses(own: Dose[], days: Dayjs[]): Dose[] {
  const count = Math.min(days.length, own.length);
  const fewest = Math.max(count, own.findLastIndex(({ marked }) => marked) + 1);
  const agrees = (way: Dose[]) => own.every((dose) => isPossible(dose, days[way.indexOf(dose)], days));
  for (let given = fewest; given <= own.length; given++) {
    const ways = waysToChoose(count, own.slice(0, given)).filter(agrees);
    if (ways.length) return leastMarked(ways);
  }
  return leastMarked(waysToChoose(count, own.slice(0, fewest)));
}

/** Whether a dose's mark can be true if the doctor gave it on this `day`, or without one on none of the `days`. */
function isPossible({ marked }: Dose, day: Dayjs | undefined, days: Dayjs[]): boolean {
  if (!marked) return true;
  if (day) return !day.isAfter(marked.latest);
  // If the doctor gave another dose within two weeks of the marked day, the parent means that one.
  return !days.some((other) => !other.isAfter(marked.latest) && Math.abs(other.diff(marked.on, 'day')) < 14);
}

/** All ways to choose so many doses, which stay in their order. */
const waysToChoose = (count: number, doses: Dose[]): Dose[][] =>
  count
    ? doses.flatMap((dose, index) => waysToChoose(count - 1, doses.slice(index + 1)).map((rest) => [dose, ...rest]))
    : [[]];

/** The doctor gave what the parent left open, rather than what she marked as taken, or even as skipped. */
function leastMarked(ways: Dose[][]): Dose[] {
  const marksOf = (way: Dose[]) => way.reduce((sum, { entry }) => sum + (entry.status ?? DoseStatuses.notTaken), 0);
  const [least = []] = ways.sort((a, b) => marksOf(a) - marksOf(b));
  return least;
}
