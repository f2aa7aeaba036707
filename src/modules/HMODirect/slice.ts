import { reducerOf } from '@/core/store/reducerOf';

export type HMODirectState = {
  memberships: Record<string, string[]>;
  membershipsDetails: Record<string, unknown>;
};

const initialState: HMODirectState = {
  memberships: {},
  membershipsDetails: {},
};

export const HMODirect = {};

export const HMODirectReducer = reducerOf<HMODirectState, never>(initialState, {});
