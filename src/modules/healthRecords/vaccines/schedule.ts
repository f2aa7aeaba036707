import { toInstant } from '@/core/dates/instants';

import { dayOf } from '../babies/age';
import type { DoctorDose, ParentDose, ReferenceDose } from '../replies';
import { getDateStatus, isSame, isSameDose } from './doses';
import { type Born, DoseStatuses, type VaccineEntry } from './types';

export type Records = [reference: ReferenceDose[], doctors: DoctorDose[], parents: ParentDose[], baby?: Born];

/** A dose of the schedule with what became of it. */
type Dose = {
  title: string;
  /** Counts the doses of its vaccine. */
  number: number;
  entry: VaccineEntry;
  /** The parent knows of it, and the doctor doesn't. */
  isElsewhere?: boolean;
};

/** What the schedule has no dose left for; `title` where it knows the vaccine. */
type Surplus = { entry: VaccineEntry; title?: string; isComponent: boolean };

const titleOf = ({ abbreviation, name }: { abbreviation?: string; name: string }) => abbreviation || name;

const oldestFirst = <Record extends { date?: string }>(records: Record[]) => {
  const timeOf = ({ date = '' }: Record) => toInstant(date).valueOf() || 0;
  return [...records].sort((a, b) => timeOf(a) - timeOf(b));
};

const dosesOf = (doses: Dose[], id: string | number) => doses.filter(({ entry }) => isSame(entry.id, id));

/** Fills the schedule: the parent's marks name their doses, the doctor's records take the others in turn. */
export function fillSchedule(...[reference, doctors, parents, baby]: Records) {
  const doses = openSchedule(reference, baby);
  takeMarks(doses, parents, doctors, baby);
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

function takeMarks(doses: Dose[], parents: ParentDose[], doctors: DoctorDose[], baby?: Born): void {
  for (const mark of oldestFirst(parents)) {
    const isMarked = ({ entry: { id, doseno, vaccineType } }: Dose) =>
      isSameDose(mark, { immunizationid: id, doseno, type: vaccineType });
    const dose = doses.find(isMarked);
    if (!dose) continue;
    const { status, dateadministered } = mark;
    const value = [getDateStatus({ minAge: dose.entry.minAge, status, day: dayOf(dateadministered) }, baby)];
    Object.assign(dose.entry, { status, value });
    dose.isElsewhere = isGivenElsewhere(mark, doctors);
  }
}

/** Nearer than this, a doctor's record and a parent's mark may tell of the same dose. */
const leastDaysBetween = 14;

const isGivenElsewhere = ({ immunizationid, status, dateadministered }: ParentDose, doctors: DoctorDose[]) =>
  status === DoseStatuses.taken &&
  !doctors.some(
    (record) =>
      vaccinesOf(record).some((id) => isSame(id, immunizationid)) &&
      Math.abs(dayOf(record.date).diff(dayOf(dateadministered), 'day')) < leastDaysBetween,
  );

/** The vaccines that the doctor gave: a combination counts for each of its own. */
const vaccinesOf = ({ id, components = [] }: DoctorDose) => (components.length ? components : [id]);

function takeRecords(doses: Dose[], doctors: DoctorDose[]): Surplus[] {
  const surplus: Surplus[] = [];
  for (const record of oldestFirst(doctors)) {
    const value = [getDateStatus({ status: DoseStatuses.taken, day: dayOf(record.date) })];
    const taken = { isEditable: false, status: undefined, value };
    for (const id of vaccinesOf(record)) {
      const own = dosesOf(doses, id);
      const open = own.filter(({ entry }) => entry.isEditable);
      // A vaccine is given once a day: the parent may know which dose it was.
      const isOfThisDay = ({ entry }: Dose) => entry.value[0] === value[0];
      const next = open.find(isOfThisDay) ?? open.find(({ isElsewhere }) => !isElsewhere);
      const entry = { id, label: titleOf(record), vaccineName: record.name, ...taken };
      if (next) Object.assign(next.entry, taken);
      else surplus.push({ entry, title: own[0]?.title, isComponent: !!record.components?.length });
    }
  }
  return surplus;
}
