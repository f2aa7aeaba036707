import type { Dayjs } from 'dayjs';

import { toInstant } from '@/core/dates/instants';

import { dayOf } from '../babies/age';
import type { DoctorDose, ParentDose, ReferenceDose } from '../replies';
import { getDateStatus, isSame, isSameDose, isUnmarked } from './doses';
import { type Born, DoseStatuses, type VaccineEntry } from './types';

export type Records = [reference: ReferenceDose[], doctors: DoctorDose[], parents: ParentDose[], baby?: Born];

/** A dose of the schedule with what became of it. */
type Dose = {
  title: string;
  /** Counts the doses of its vaccine. */
  number: number;
  entry: VaccineEntry;
  /** The day on which it was given, as the parent remembers, and the latest that it can have been. */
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

function openSchedule(reference: ReferenceDose[], baby?: Born): Dose[] {
  const doses: Dose[] = [];
  for (const { data, doseno, type: vaccineType, minage: minAge } of reference) {
    const title = titleOf(data);
    const ofSchedule = { id: data.id, vaccineName: data.name, doseno, vaccineType, minAge };
    const entry = { ...ofSchedule, label: title, isEditable: true, value: [getDateStatus({ minAge }, baby)] };
    doses.push({ title, number: dosesOf(doses, data.id).length + 1, entry });
  }
  return doses;
}

function takeMarks(doses: Dose[], parents: ParentDose[], baby?: Born): void {
  for (const mark of oldestFirst(parents)) {
    const isMarked = ({ entry: { id, doseno, vaccineType } }: Dose) =>
      isSameDose(mark, { immunizationid: id, doseno, type: vaccineType });
    const dose = doses.find(isMarked);
    if (!dose) continue;
    const { status, dateadministered } = mark;
    const value = [getDateStatus({ minAge: dose.entry.minAge, status, day: dayOf(dateadministered) }, baby)];
    Object.assign(dose.entry, { status, value });
    dose.marked = status === DoseStatuses.taken ? daysOf(mark) : undefined;
  }
}

/** No next dose is given sooner. */
const leastDaysBetween = 28;

/** A parent may be weeks off, or pick the day on which she marks the dose. But she marks none before it is given. */
function daysOf({ dateadministered, date }: ParentDose) {
  const [on, markedOn] = [dayOf(dateadministered), dayOf(date)];
  const latest = on.add(leastDaysBetween - 1, 'day');
  return { on, latest: markedOn.isBefore(latest) && !markedOn.isBefore(on) ? markedOn : latest };
}

/** The vaccines that the doctor gave: a combination counts for each of its own. */
const vaccinesOf = ({ id, components = [] }: DoctorDose) => (components.length ? components : [id]);

function takeRecords(doses: Dose[], doctors: DoctorDose[]): Surplus[] {
  const surplus: Surplus[] = [];
  const given = oldestFirst(doctors).flatMap((record) => vaccinesOf(record).map((id) => ({ id, record })));
  for (const [index, { id, record }] of given.entries()) {
    const own = dosesOf(doses, id);
    const left = given.slice(index).filter((other) => isSame(other.id, id)).length;
    const day = dayOf(record.date);
    const value = [getDateStatus({ status: DoseStatuses.taken, day })];
    const taken = { isEditable: false, status: undefined, value };
    const dose = findDose(own, day, left);
    const entry = { id, label: titleOf(record), vaccineName: record.name, ...taken };
    if (dose) Object.assign(dose.entry, taken);
    else surplus.push({ entry, title: own[0]?.title, isComponent: !!record.components?.length });
  }
  return surplus;
}

/** Which of a vaccine's doses the doctor gave on this day, with so many records `left` to place. */
function findDose(own: Dose[], day: Dayjs, left: number): Dose | undefined {
  const open = own.filter(({ entry }) => entry.isEditable);
  // A vaccine is given once a day: the parent may know which dose it was.
  const isOfThisDay = ({ marked }: Dose) => marked?.on.isSame(day);
  // Before a dose that the parent has marked, what she left out is the doctor's, and what she skipped nobody's.
  const lastMarked = open.findLastIndex(({ marked }) => marked);
  const leftOut = open.filter(({ entry }, index) => index < lastMarked && isUnmarked(entry));
  const mayBeIt = ({ entry, marked }: Dose, index: number) =>
    marked ? left > leftOut.length && !marked.latest.isBefore(day) : isUnmarked(entry) || index > lastMarked;
  return open.find(isOfThisDay) ?? open.find(mayBeIt);
}
