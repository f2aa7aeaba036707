import { normalizeText, toTitleCase } from '@/core/text';

import { isTaken, offsetBday } from './doses';
import { matchDoses, type ScheduleArgs } from './schedule';
import type { GroupedDoses, VaccineEntry, VaccineGrouping } from './types';

function compareIgnoringCase(a: string, b: string): number {
  const lowerCaseA = a.toLowerCase();
  const lowerCaseB = b.toLowerCase();
  return Number(lowerCaseA > lowerCaseB) - Number(lowerCaseA < lowerCaseB);
}

function addToGroup(groups: GroupedDoses, title: string, vaccineEntry: VaccineEntry) {
  groups.set(title, [...(groups.get(title) ?? []), vaccineEntry]);
}

const labelWithDoseNumbers = (vaccineEntries: VaccineEntry[]): VaccineEntry[] =>
  vaccineEntries.map((vaccineEntry, index) => ({ ...vaccineEntry, label: `Dose ${index + 1}` }));

/** Groups the doses by vaccine. */
export function generateGroupedDataByType(
  ...[vaccinationSchedule, doctorDoses, parentEnteredDoses, baby]: ScheduleArgs
): VaccineGrouping {
  const { scheduledDoses, extraDoses } = matchDoses(vaccinationSchedule, doctorDoses, parentEnteredDoses, baby);
  const vaccineGroups: GroupedDoses = new Map();
  for (const { title, vaccineEntry } of scheduledDoses) addToGroup(vaccineGroups, title, vaccineEntry);
  // Texts such as "Dose 2 of 3" only count the scheduled doses, so count before adding the extra doses.
  const groupCounts = Object.fromEntries([...vaccineGroups].map(([title, entries]) => [title, entries.length]));
  for (const { scheduledVaccineTitle, vaccineEntry } of extraDoses) {
    if (scheduledVaccineTitle) addToGroup(vaccineGroups, scheduledVaccineTitle, vaccineEntry);
  }
  const sortedGroups = [...vaccineGroups].sort(([titleA], [titleB]) => compareIgnoringCase(titleA, titleB));
  const groupedData: GroupedDoses = new Map(
    sortedGroups.map(([title, entries]) => [title, labelWithDoseNumbers(entries)]),
  );

  // The last group contains the vaccines that aren't in the schedule, labelled with their names instead of "Dose 1". It
  // leaves out combined vaccines, which are only listed under the scheduled vaccines that they contain.
  const dosesOfOtherVaccines = extraDoses.filter(
    ({ scheduledVaccineTitle, isPartOfCombinedVaccine }) => !scheduledVaccineTitle && !isPartOfCombinedVaccine,
  );
  for (const { vaccineEntry } of dosesOfOtherVaccines) addToGroup(groupedData, 'Others', vaccineEntry);
  return { groupedData, groupCounts };
}

/** Groups the doses by the age at which they are due. */
export function generateGroupedDataByDate(
  ...[vaccinationSchedule, doctorDoses, parentEnteredDoses, baby]: ScheduleArgs
): VaccineGrouping {
  const { scheduledDoses, extraDoses } = matchDoses(vaccinationSchedule, doctorDoses, parentEnteredDoses, baby);
  const groups: GroupedDoses = new Map();
  for (const { displayedDoseNumber, vaccineEntry } of scheduledDoses) {
    const age = toTitleCase(vaccineEntry.minAge ?? '');
    addToGroup(groups, age, { ...vaccineEntry, value: [`Dose ${displayedDoseNumber} • `, ...vaccineEntry.value] });
  }

  const getDueTime = (age: string) => offsetBday(age, baby?.birthdate ?? 0).valueOf();
  const sortedGroups = [...groups].sort(([ageA], [ageB]) => getDueTime(ageA) - getDueTime(ageB));
  // Ids that aren't numbers have the difference NaN. `|| 0` then keeps the order of the entries.
  const compareEntries = (a: VaccineEntry, b: VaccineEntry) =>
    compareIgnoringCase(a.label, b.label) || Number(a.id) - Number(b.id) || 0;
  const groupedData: GroupedDoses = new Map(
    sortedGroups.map(([age, entries]) => [age === '0 Months' ? 'At Birth' : age, entries.sort(compareEntries)]),
  );
  for (const { vaccineEntry, isPartOfCombinedVaccine } of extraDoses) {
    if (!isPartOfCombinedVaccine) addToGroup(groupedData, 'Others', vaccineEntry);
  }
  return { groupedData, groupCounts: {} };
}

const containsText = (text: string, searchText: string) => normalizeText(text).includes(normalizeText(searchText));

function filterDoses(groups: GroupedDoses, isMatch: (vaccineEntry: VaccineEntry) => boolean): GroupedDoses {
  const filteredGroups = [...groups].map(([title, entries]) => [title, entries.filter(isMatch)] as const);
  return new Map(filteredGroups.filter(([, entries]) => entries.length));
}

export const filterByLabel = (searchText: string, { groupedData, groupCounts }: VaccineGrouping): VaccineGrouping => ({
  groupedData: filterDoses(
    groupedData,
    ({ label, vaccineName }) => containsText(label, searchText) || containsText(vaccineName, searchText),
  ),
  groupCounts,
});

/** Keeps a whole group if the text occurs in its title or in the name of one of its vaccines. */
export function filterByKey(searchText: string, { groupedData, groupCounts }: VaccineGrouping): VaccineGrouping {
  const matchingGroups = [...groupedData].filter(
    ([title, entries]) =>
      containsText(title, searchText) || entries.some(({ vaccineName }) => containsText(vaccineName, searchText)),
  );
  return { groupedData: new Map(matchingGroups), groupCounts };
}

/** Lists the doses that the baby has received. */
export function generateShareText(...scheduleArgs: ScheduleArgs): string {
  const { groupedData } = generateGroupedDataByType(...scheduleArgs);
  const takenDosesByVaccine = filterDoses(groupedData, isTaken);
  const formatDose = ({ label, value: [statusText] }: VaccineEntry) => {
    // Entries have no field for the date, only a status text such as "Taken: Mar 1, 2026".
    const date = statusText?.split(': ')[1] ?? '';
    return `\t${label}: ${date}\n`;
  };
  const vaccineTexts = [...takenDosesByVaccine].map(
    ([vaccineTitle, takenDoses]) => `${vaccineTitle}\n${takenDoses.map(formatDose).join('')}\n`,
  );
  return vaccineTexts.join('');
}

/** Counts the doses that the baby has received. */
export const getVaccineSum = ({ groupedData }: VaccineGrouping): number =>
  [...groupedData.values()].flat().filter(isTaken).length;
