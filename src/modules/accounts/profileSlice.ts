import { reducerOf } from '@/core/store/reducerOf';

export type ProfileState = {
  profiles: unknown[];
  profileDetails: Record<string, unknown>;
  idSets: Record<string, unknown>;
  idSetsIDs: unknown[];
};

const initialState: ProfileState = {
  profiles: [],
  profileDetails: {},
  idSets: {},
  idSetsIDs: [],
};

export const Profile = {};

export const profileReducer = reducerOf<ProfileState, never>(initialState, {});
