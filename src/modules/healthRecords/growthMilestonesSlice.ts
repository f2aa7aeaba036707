import { reducerOf } from '@/core/store/reducerOf';

export type GrowthMilestonesState = Record<string, Record<string, number>>;

const initialState: GrowthMilestonesState = {};

export const GrowthMilestones = {};

export const growthMilestonesReducer = reducerOf<GrowthMilestonesState, never>(initialState, {});
