/*
 * Defines an empty initial state for invites, and a reducer that has no handlers and accepts no
 * action type.
 */
import { reducerOf } from '@/core/store/reducerOf';

export type InvitesState = {
  invitesList: string[];
  inviteData: Record<string, unknown>;
  __lastUpdated: Record<string, unknown>;
};

const initialState: InvitesState = {
  invitesList: [],
  inviteData: {},
  __lastUpdated: {},
};

export const Invites = {};

export const invitesReducer = reducerOf<InvitesState, never>(initialState, {});
