import { type ActionsOf, createReducer } from '@/core/store/createReducer';

import type { MilestoneAnswers } from './schemas';

/** The keys are the tokens of the babies' patient records, and the inner keys are the ids of the milestones. */
export type GrowthMilestonesState = Record<string, MilestoneAnswers>;

const initialState: GrowthMilestonesState = {};

export const GrowthMilestones = {
  updateProfileMilestones: (payload: { key: string; value?: MilestoneAnswers }) =>
    ({ type: 'UPDATE_PROFILE_MILESTONES', payload }) as const,
  /** @unused */
  updateSpecificMilestone: (payload: { key: string; milestoneID: string; value: MilestoneAnswers[string] }) =>
    ({ type: 'UPDATE_SPECIFIC_MILESTONE', payload }) as const,
};

export const growthMilestonesReducer = createReducer<GrowthMilestonesState, ActionsOf<typeof GrowthMilestones>>(
  initialState,
  {
    UPDATE_PROFILE_MILESTONES: (state, { payload: { key: babyToken, value: newAnswers } }) => ({
      ...state,
      [babyToken]: { ...state[babyToken], ...newAnswers },
    }),
    UPDATE_SPECIFIC_MILESTONE: (state, { payload: { key: babyToken, milestoneID, value: newAnswer } }) => ({
      ...state,
      [babyToken]: { ...state[babyToken], [milestoneID]: newAnswer },
    }),
  },
);
