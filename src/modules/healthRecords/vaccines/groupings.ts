import { toInstant } from '@/core/dates/instants';
import { toTitleCase } from '@/core/text';

import { dayOf } from '../babies/age';
import type { DoctorDose, ParentDose, ReferenceDose } from '../replies';
import { getDateStatus, isSame, isSameDose, isTaken, offsetBday } from './doses';
import { type Born, DoseStatuses, type GroupedDoses, type VaccineEntry, type VaccineGrouping } from './types';

type Records = [reference: ReferenceDose[], doctors: DoctorDose[], parents: ParentDose[], baby?: Born];

/** A dose of the schedule with what became of it. */
type Dose = {
  title: string;
  /** Counts the doses of its vaccine. */
  number: number;
  entry: VaccineEntry;
  /** The parent knows of it, and the doctor doesn't. */
  isElsewhere?: boolean;
};

const titleOf = ({ abbreviation, name }: { abbreviation?: string; name: string }) => abbreviation || name;

const oldestFirst = <Record extends { date?: string }>(records: Record[]) => {
  const timeOf = ({ date = '' }: Record) => toInstant(date).valueOf() || 0;
  return [...records].sort((a, b) => timeOf(a) - timeOf(b));
};

const byLetters = (a: string, b: string) =>
  Number(a.toLowerCase() > b.toLowerCase()) - Number(a.toLowerCase() < b.toLowerCase());

function append(groups: GroupedDoses, title: string, entry: VaccineEntry) {
  groups.set(title, [...(groups.get(title) ?? []), entry]);
}

/** Nearer than this, a doctor's record and a parent's mark may tell of the same dose. */
const leastDaysBetween = 14;

/** The vaccines that the doctor gave: a combination counts for each of its own. */
const vaccinesOf = ({ id, components = [] }: DoctorDose) => (components.length ? components : [id]);

const isGivenElsewhere = ({ immunizationid, status, dateadministered }: ParentDose, doctors: DoctorDose[]) =>
  status === DoseStatuses.taken &&
  !doctors.some(
    (record) =>
      vaccinesOf(record).some((id) => isSame(id, immunizationid)) &&
      Math.abs(dayOf(record.date).diff(dayOf(dateadministered), 'day')) < leastDaysBetween,
  );

/** Fills the schedule: the parent's marks name their doses, the doctor's records take the others in turn. */
function fillSchedule(...[reference, doctors, parents, baby]: Records) {
  const doses: Dose[] = [];
  const dosesOf = (id: string | number) => doses.filter(({ entry }) => isSame(entry.id, id));
  for (const { data, doseno, type: vaccineType, minage: minAge } of reference) {
    const title = titleOf(data);
    const ofSchedule = { id: data.id, vaccineName: data.name, doseno, vaccineType, minAge };
    const entry = { ...ofSchedule, label: title, isEditable: true, value: [getDateStatus({ minAge }, baby)] };
    doses.push({ title, number: dosesOf(data.id).length + 1, entry });
  }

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

  /** What the schedule has no dose left for; `title` where it knows the vaccine. */
  const surplus: { entry: VaccineEntry; title?: string; isComponent: boolean }[] = [];
  for (const record of oldestFirst(doctors)) {
    const value = [getDateStatus({ status: DoseStatuses.taken, day: dayOf(record.date) })];
    const taken = { isEditable: false, status: undefined, value };
    for (const id of vaccinesOf(record)) {
      const own = dosesOf(id);
      const open = own.filter(({ entry }) => entry.isEditable);
      // A vaccine is given once a day: the parent may know which dose it was.
      const isOfThisDay = ({ entry }: Dose) => entry.value[0] === value[0];
      const next = open.find(isOfThisDay) ?? open.find(({ isElsewhere }) => !isElsewhere);
      const entry = { id, label: titleOf(record), vaccineName: record.name, ...taken };
      if (next) Object.assign(next.entry, taken);
      else surplus.push({ entry, title: own[0]?.title, isComponent: !!record.components?.length });
    }
  }
  return { doses, surplus };
}

export function generateGroupedDataByType(...records: Records): VaccineGrouping {
  const { doses, surplus } = fillSchedule(...records);
  const groups: GroupedDoses = new Map();
  for (const { title, entry } of doses) append(groups, title, entry);
  const groupCounts = Object.fromEntries([...groups].map(([title, entries]) => [title, entries.length]));
  for (const { title, entry } of surplus) if (title) append(groups, title, entry);

  const groupedData: GroupedDoses = new Map(
    [...groups]
      .sort(([a], [b]) => byLetters(a, b))
      .map(([title, entries]) => [title, entries.map((entry, index) => ({ ...entry, label: `Dose ${index + 1}` }))]),
  );
  for (const { title, entry, isComponent } of surplus) if (!title && !isComponent) append(groupedData, 'Others', entry);
  return { groupedData, groupCounts };
}

/** With `dropOthers` every title is an age that `offsetBday` reads. */
export function generateGroupedDataByDate(
  reference: ReferenceDose[],
  doctors: DoctorDose[],
  parents: ParentDose[],
  baby?: Born,
  dropOthers = false,
): VaccineGrouping {
  const { doses, surplus } = fillSchedule(reference, doctors, parents, baby);
  const groups: GroupedDoses = new Map();
  for (const { number, entry } of doses)
    append(groups, toTitleCase(entry.minAge ?? ''), { ...entry, value: [`Dose ${number} • `, ...entry.value] });

  const dueOf = (age: string) => offsetBday(age, baby?.birthdate ?? 0).valueOf();
  const groupedData: GroupedDoses = new Map(
    [...groups]
      .sort(([a], [b]) => dueOf(a) - dueOf(b))
      .map(([age, entries]) => [
        age === '0 Months' && !dropOthers ? 'At Birth' : age,
        entries.sort((a, b) => byLetters(a.label, b.label) || Number(a.id) - Number(b.id) || 0),
      ]),
  );
  if (!dropOthers) for (const { entry, isComponent } of surplus) if (!isComponent) append(groupedData, 'Others', entry);
  return { groupedData, groupCounts: {} };
}

const holds = (text: string, wanted: string) => text.toLowerCase().includes(wanted.toLowerCase());

function keeping(keep: (entry: VaccineEntry) => boolean, groups: GroupedDoses): GroupedDoses {
  const kept = [...groups].map(([title, entries]) => [title, entries.filter(keep)] as const);
  return new Map(kept.filter(([, entries]) => entries.length));
}

/** Searches the rows. */
export const filterByLabel = (text: string, { groupedData, groupCounts }: VaccineGrouping): VaccineGrouping => ({
  groupedData: keeping(({ label, vaccineName }) => holds(label, text) || holds(vaccineName, text), groupedData),
  groupCounts,
});

/** Searches whole groups. */
export const filterByKey = (text: string, { groupedData, groupCounts }: VaccineGrouping): VaccineGrouping => ({
  groupedData: new Map(
    [...groupedData].filter(
      ([title, entries]) => holds(title, text) || entries.some(({ vaccineName }) => holds(vaccineName, text)),
    ),
  ),
  groupCounts,
});

/** The doses received, as plain text; empty where there is none. */
export function generateShareText(...records: Records): string {
  const lineOf = ({ label, value }: VaccineEntry) => `\t${label}: ${value[0]?.split(': ')[1] ?? ''}\n`;
  return [...keeping(isTaken, generateGroupedDataByType(...records).groupedData)]
    .map(([title, entries]) => `${title}\n${entries.map(lineOf).join('')}\n`)
    .join('');
}

export const getVaccineSum = ({ groupedData }: VaccineGrouping): number =>
  [...groupedData.values()].flat().filter(isTaken).length;
