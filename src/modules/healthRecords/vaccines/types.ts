import type { ParentEnteredDose } from '../schemas';

export const DoseStatuses = { notTaken: 0, taken: 1, skipped: 2 } as const;

/** One row in the vaccine history. */
export type VaccineEntry = {
  /** The id of the vaccine. */
  id: string | number;
  label: string;
  /** False if the doctor has recorded the dose. */
  isEditable: boolean;
  vaccineName: string;
  /** The texts of the row: the status and, if the rows are grouped by age, the dose number before it. */
  value: string[];
  // The next three fields are missing if the dose isn't in the vaccination schedule.
  doseno?: string | number;
  vaccineType?: string | number;
  minAge?: string;
  /** The status that the parents have selected. */
  status?: ParentEnteredDose['status'];
};

/** The doses by the title of their group, in the order in which the groups are shown. */
export type GroupedDoses = Map<string, VaccineEntry[]>;

export type VaccineGrouping = {
  groupedData: GroupedDoses;
  /** The number of scheduled doses of each vaccine. Empty if the doses are grouped by age. */
  groupCounts: Record<string, number>;
};

export type WithBirthdate = { birthdate?: string };
