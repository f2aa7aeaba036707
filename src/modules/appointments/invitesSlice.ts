import { type ActionsOf, reducerOf } from '@/core/store/reducerOf';

import type { Invite } from './types';

export type InvitesState = {
  /** The account's invitations in the back end's order. */
  invitesList: string[];
  /** By invite token, also those that came by a link. */
  inviteData: Record<string, Invite>;
};

const initialState: InvitesState = { invitesList: [], inviteData: {} };

export const Invites = {
  addAllInviteData: (payload: Invite[]) => ({ type: 'invites/SAVE_ALL_INVITE_DATA', payload }) as const,
  addSpecificInviteData: (payload: Invite) => ({ type: 'invites/SAVE_SPECIFIC_INVITE_DATA', payload }) as const,
};

export const invitesReducer = reducerOf<InvitesState, ActionsOf<typeof Invites>>(initialState, {
  'invites/SAVE_ALL_INVITE_DATA': (state, { payload }) => ({
    invitesList: payload.map(({ invitetoken }) => invitetoken),
    inviteData: { ...state.inviteData, ...Object.fromEntries(payload.map((invite) => [invite.invitetoken, invite])) },
  }),
  'invites/SAVE_SPECIFIC_INVITE_DATA': (state, { payload }) => ({
    ...state,
    inviteData: { ...state.inviteData, [payload.invitetoken]: payload },
  }),
});
