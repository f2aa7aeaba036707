import { type AgeGroupID, AgeGroupOrder } from './ageGroups';
import { titles } from './titles';

const GrowthMilestonesCategoryKeys = {
  /** Social and emotional. */
  se: 'se',
  /** Language and communication. */
  lc: 'lc',
  /** Cognitive. */
  co: 'co',
  /** Movement and physical. */
  mp: 'mp',
} as const;
export const GrowthMilestoneCategoryOrder = Object.values(GrowthMilestonesCategoryKeys);

export type MilestoneCategory = keyof typeof GrowthMilestonesCategoryKeys;
export type Milestone = { id: string; title: string };
export type MilestoneGroup = Record<MilestoneCategory, Milestone[]> & { __total: number };

function createMilestoneGroup(ageGroupID: AgeGroupID): MilestoneGroup {
  const createMilestones = (category: MilestoneCategory) =>
    titles[ageGroupID][category].map((title, index) => ({ id: `${ageGroupID}${category}${index + 1}`, title }));
  const milestonesByCategory = Object.fromEntries(
    GrowthMilestoneCategoryOrder.map((category) => [category, createMilestones(category)]),
  ) as Record<MilestoneCategory, Milestone[]>;
  return { ...milestonesByCategory, __total: Object.values(milestonesByCategory).flat().length };
}

export const GrowthMilestonesChecklist = Object.fromEntries(
  AgeGroupOrder.map((ageGroupID) => [ageGroupID, createMilestoneGroup(ageGroupID)]),
) as Record<AgeGroupID, MilestoneGroup>;

export const getMilestones = (ageGroupID: AgeGroupID): Milestone[] =>
  GrowthMilestoneCategoryOrder.flatMap((category) => GrowthMilestonesChecklist[ageGroupID][category]);

const numberOfShortTitles = 5;

/** Picks one of the shortest titles, because the baby's card on the home screen has little space. */
export function getRandomMilestone(ageGroupID: AgeGroupID = '_2mo'): string {
  const shortestTitlesFirst = getMilestones(ageGroupID).sort((a, b) => a.title.length - b.title.length);
  const randomIndex = Math.floor(Math.random() * numberOfShortTitles);
  return shortestTitlesFirst[randomIndex]?.title ?? '';
}
