import { type AgeGroupID, AgeGroupOrder } from './ageGroups';
import { titles } from './titles';

/** Social and emotional, language and communication, cognitive, movement and physical. */
const GrowthMilestonesCategoryKeys = { se: 'se', lc: 'lc', co: 'co', mp: 'mp' } as const;
export const GrowthMilestoneCategoryOrder = Object.values(GrowthMilestonesCategoryKeys);

export type MilestoneCategory = keyof typeof GrowthMilestonesCategoryKeys;
export type Milestone = { id: string; title: string };
export type MilestoneGroup = Record<MilestoneCategory, Milestone[]> & { __total: number };

function groupOf(group: AgeGroupID): MilestoneGroup {
  const listOf = (category: MilestoneCategory) =>
    titles[group][category].map((title, index) => ({ id: `${group}${category}${index + 1}`, title }));
  const lists = { se: listOf('se'), lc: listOf('lc'), co: listOf('co'), mp: listOf('mp') };
  return { ...lists, __total: Object.values(lists).flat().length };
}

export const GrowthMilestonesChecklist = Object.fromEntries(AgeGroupOrder.map((id) => [id, groupOf(id)])) as Record<
  AgeGroupID,
  MilestoneGroup
>;

export const getMilestones = (group: AgeGroupID): Milestone[] =>
  GrowthMilestoneCategoryOrder.flatMap((category) => GrowthMilestonesChecklist[group][category]);

/** One of the five shortest, which fit on the card. */
export function getRandomMilestone(group: AgeGroupID = '_2mo'): string {
  const shortestFirst = getMilestones(group).sort((a, b) => a.title.length - b.title.length);
  return shortestFirst[Math.floor(Math.random() * 5)]?.title ?? '';
}
