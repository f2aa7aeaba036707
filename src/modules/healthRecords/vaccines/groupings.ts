import { normalizeText, toTitleCase } from '@/core/text';

import { isTaken, offsetBday } from './doses';
import { fillSchedule, type Records } from './schedule';
import type { GroupedDoses, VaccineEntry, VaccineGrouping } from './types';

const byLetters = (a: string, b: string) =>
  Number(a.toLowerCase() > b.toLowerCase()) - Number(a.toLowerCase() < b.toLowerCase());

function append(groups: GroupedDoses, title: string, entry: VaccineEntry) {
  groups.set(title, [...(groups.get(title) ?? []), entry]);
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

export function generateGroupedDataByDate(...[reference, doctors, parents, baby]: Records): VaccineGrouping {
  const { doses, surplus } = fillSchedule(reference, doctors, parents, baby);
  const groups: GroupedDoses = new Map();
  for (const { number, entry } of doses)
    append(groups, toTitleCase(entry.minAge ?? ''), { ...entry, value: [`Dose ${number} • `, ...entry.value] });

  const dueOf = (age: string) => offsetBday(age, baby?.birthdate ?? 0).valueOf();
  const groupedData: GroupedDoses = new Map(
    [...groups]
      .sort(([a], [b]) => dueOf(a) - dueOf(b))
      .map(([age, entries]) => [
        age === '0 Months' ? 'At Birth' : age,
        entries.sort((a, b) => byLetters(a.label, b.label) || Number(a.id) - Number(b.id) || 0),
      ]),
  );
  for (const { entry, isComponent } of surplus) if (!isComponent) append(groupedData, 'Others', entry);
  return { groupedData, groupCounts: {} };
}

const holds = (text: string, wanted: string) => normalizeText(text).includes(normalizeText(wanted));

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
