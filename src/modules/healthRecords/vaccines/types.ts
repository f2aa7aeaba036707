import type { ParentDose } from '../schemas';

export const DoseStatuses = { notTaken: 0, taken: 1, skipped: 2 } as const;

/** One row of the vaccine history. */
export type VaccineEntry = {
  id: string | number;
  label: string;
  /** False once the doctor has recorded the dose. */
  isEditable: boolean;
  vaccineName: string;
  /** By vaccine: the status text. By age: the dose text, then the status text. */
  value: string[];
  /** These three are the schedule's; a dose beyond it has none. */
  doseno?: string | number;
  vaccineType?: string | number;
  minAge?: string;
  /** What the parent has marked. */
  status?: ParentDose['status'];
};

/** By title, in the order shown. */
export type GroupedDoses = Map<string, VaccineEntry[]>;

/** `groupCounts`: how many doses the schedule has of each vaccine; empty in the grouping by age. */
export type VaccineGrouping = { groupedData: GroupedDoses; groupCounts: Record<string, number> };

export type WithBirthdate = { birthdate?: string };
