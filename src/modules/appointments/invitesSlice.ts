import { type ActionsOf, createReducer } from '@/core/store/createReducer';

import type { Invite } from './types';

export type InvitesState = {
  /** The tokens of the doctors' invitations to this account, in the order of the back end. */
  invitesList: string[];
  /** The invitations by token. If the patient has opened the link of another person's invitation, it is here too. */
  inviteData: Record<string, Invite>;
};

const initialState: InvitesState = { invitesList: [], inviteData: {} };

export const Invites = {
  addAllInviteData: (payload: Invite[]) => ({ type: 'invites/SAVE_ALL_INVITE_DATA', payload }) as const,
  addSpecificInviteData: (payload: Invite) => ({ type: 'invites/SAVE_SPECIFIC_INVITE_DATA', payload }) as const,
};

export const invitesReducer = createReducer<InvitesState, ActionsOf<typeof Invites>>(initialState, {
  'invites/SAVE_ALL_INVITE_DATA': (state, { payload }) => {
    const invitesByToken = Object.fromEntries(payload.map((invite) => [invite.invitetoken, invite]));
    return {
      invitesList: payload.map(({ invitetoken }) => invitetoken),
      inviteData: { ...state.inviteData, ...invitesByToken },
    };
  },
  'invites/SAVE_SPECIFIC_INVITE_DATA': (state, { payload }) => ({
    ...state,
    inviteData: { ...state.inviteData, [payload.invitetoken]: payload },
  }),
});
