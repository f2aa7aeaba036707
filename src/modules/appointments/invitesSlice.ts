import { type ActionsOf, createReducer } from '@/core/store/createReducer';

import type { Invite } from './types';

export type InvitesState = {
  /** The tokens of the account's invitations, in the order of the back end. */
  invitesList: string[];
  /** By invite token. Also contains invitations that were opened by a link. */
  inviteData: Record<string, Invite>;
};

const initialState: InvitesState = { invitesList: [], inviteData: {} };

export const Invites = {
  addAllInviteData: (payload: Invite[]) => ({ type: 'invites/SAVE_ALL_INVITE_DATA', payload }) as const,
  addSpecificInviteData: (payload: Invite) => ({ type: 'invites/SAVE_SPECIFIC_INVITE_DATA', payload }) as const,
};

export const invitesReducer = createReducer<InvitesState, ActionsOf<typeof Invites>>(initialState, {
  'invites/SAVE_ALL_INVITE_DATA': (state, { payload }) => ({
    invitesList: payload.map(({ invitetoken }) => invitetoken),
    inviteData: { ...state.inviteData, ...Object.fromEntries(payload.map((invite) => [invite.invitetoken, invite])) },
  }),
  'invites/SAVE_SPECIFIC_INVITE_DATA': (state, { payload }) => ({
    ...state,
    inviteData: { ...state.inviteData, [payload.invitetoken]: payload },
  }),
});
