import type { Dayjs } from 'dayjs';

import { toInstant } from '@/core/dates/instants';
import { dateFormatShortMonth } from '@/core/dates/patterns';
import { toTitleCase } from '@/core/text';

import { dayOf } from '../babies/age';
import type { DoctorDose, ParentDose, ReferenceDose } from '../replies';
import { getDateStatus, isSame, isSameDose, isTaken, offsetBday } from './doses';
import type { Born, GroupedDoses, VaccineEntry, VaccineGrouping } from './types';

type Records = [reference: ReferenceDose[], doctors: DoctorDose[], parents: ParentDose[], baby?: Born];

/** A dose of the schedule with what became of it. `number` counts the doses of its vaccine. */
type Dose = { title: string; number: number; entry: VaccineEntry };

const titleOf = ({ abbreviation, name }: { abbreviation?: string; name: string }) => abbreviation || name;

const oldestFirst = <Record extends { date?: string }>(records: Record[]) => {
  const timeOf = ({ date = '' }: Record) => toInstant(date).valueOf() || 0;
  return [...records].sort((a, b) => timeOf(a) - timeOf(b));
};

const statusText = (word: string, day: Dayjs) =>
  word === 'Skipped' || !day.isValid() ? word : `${word}: ${day.format(dateFormatShortMonth)}`;

const byLetters = (a: string, b: string) =>
  Number(a.toLowerCase() > b.toLowerCase()) - Number(a.toLowerCase() < b.toLowerCase());

function append(groups: GroupedDoses, title: string, entry: VaccineEntry) {
  groups.set(title, [...(groups.get(title) ?? []), entry]);
}

/** Fills the schedule: the doctor's records take each vaccine's doses in turn, the parent's marks name theirs. */
function fillSchedule(...[reference, doctors, parents, baby]: Records) {
  const doses: Dose[] = [];
  const dosesOf = (id: string | number) => doses.filter(({ entry }) => isSame(entry.id, id));
  for (const { data, doseno, type: vaccineType, minage: minAge } of reference) {
    const title = titleOf(data);
    const value = [statusText(getDateStatus(0, true, minAge, baby), offsetBday(minAge, baby?.birthdate))];
    const ofSchedule = { id: data.id, vaccineName: data.name, doseno, vaccineType, minAge };
    const entry = { ...ofSchedule, label: title, isEditable: true, value };
    doses.push({ title, number: dosesOf(data.id).length + 1, entry });
  }

  /** What the schedule has no dose left for; `title` where it knows the vaccine. */
  const surplus: { entry: VaccineEntry; title?: string; isComponent: boolean }[] = [];
  for (const record of oldestFirst(doctors)) {
    const { components = [], name: vaccineName } = record;
    const isComponent = components.length > 0;
    const taken = { isEditable: false, value: [statusText('Taken', dayOf(record.date))] };
    for (const id of isComponent ? components : [record.id]) {
      const own = dosesOf(id);
      const next = own.find(({ entry }) => entry.isEditable);
      const entry = { id, label: titleOf(record), vaccineName, ...taken };
      if (next) Object.assign(next.entry, taken);
      else surplus.push({ entry, title: own[0]?.title, isComponent });
    }
  }

  for (const mark of oldestFirst(parents)) {
    const isMarked = ({ id, doseno, vaccineType, isEditable }: VaccineEntry) =>
      isEditable && isSameDose(mark, { immunizationid: id, doseno, type: vaccineType });
    const entry = doses.map((dose) => dose.entry).find(isMarked);
    if (!entry) continue;
    const word = getDateStatus(mark.status, true, entry.minAge, baby);
    Object.assign(entry, { status: mark.status, value: [statusText(word, dayOf(mark.dateadministered))] });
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
