import { getPhilippineToday } from '@/core/clock';

import { toPhilippineDay } from '../babies/age';

export const DisplayedAgeGroups = [
  { id: '_2mo', label: '2 months', numberOfMonths: 2 },
  { id: '_4mo', label: '4 months', numberOfMonths: 4 },
  { id: '_6mo', label: '6 months', numberOfMonths: 6 },
  { id: '_9mo', label: '9 months', numberOfMonths: 9 },
  { id: '_12mo', label: '12 months', numberOfMonths: 12 },
  { id: '_15mo', label: '15 months', numberOfMonths: 15 },
  { id: '_18mo', label: '18 months', numberOfMonths: 18 },
  { id: '_24mo', label: '2 years', numberOfMonths: 24 },
  { id: '_30mo', label: '30 months', numberOfMonths: 30 },
  { id: '_3y', label: '3 years', numberOfMonths: 36 },
  { id: '_4y', label: '4 years', numberOfMonths: 48 },
  { id: '_5y', label: '5 years', numberOfMonths: 60 },
] as const;

export type AgeGroup = (typeof DisplayedAgeGroups)[number];
export type AgeGroupID = AgeGroup['id'];

export const AgeGroupOrder: AgeGroupID[] = DisplayedAgeGroups.map(({ id }) => id);
/** @vocabulary */
export const AgeGroupKeys = Object.fromEntries(AgeGroupOrder.map((id) => [id, id])) as { [ID in AgeGroupID]: ID };

/** The age in months from which there are no milestones. */
const UnsupportedAgeStart = 72;

/** For babies under two months, returns the group for two months. */
export function getAgeGroup(birthdate?: string): { ageGroup?: AgeGroup; isBeyondMaxRange: boolean } {
  const birthday = toPhilippineDay(birthdate);
  if (!birthday.isValid()) return { isBeyondMaxRange: false };
  const ageInMonths = getPhilippineToday().diff(birthday, 'month');
  if (ageInMonths >= UnsupportedAgeStart) return { isBeyondMaxRange: true };
  const reachedGroups = DisplayedAgeGroups.filter(({ numberOfMonths }) => numberOfMonths <= ageInMonths);
  return { ageGroup: reachedGroups.at(-1) ?? DisplayedAgeGroups[0], isBeyondMaxRange: false };
}
