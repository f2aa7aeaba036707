import { type ActionsOf, createReducer } from '@/core/store/createReducer';

import type { Member, MemberDetails } from './schemas';

export type HMODirectState = {
  /** The account's member ids at each insurer. The keys are the insurers' partner codes. */
  memberships: Record<string, string[]>;
  /** Personal details by partner code and member id. Only contains the insurer that was fetched last. */
  membershipsDetails: Record<string, Record<string, MemberDetails | undefined>>;
};

const initialState: HMODirectState = {
  memberships: {},
  membershipsDetails: {},
};

export const HMODirect = {
  savePartnerMemberships: (payload: HMODirectState['memberships']) =>
    ({ type: 'hmoDirect/SAVE_PARTNER_MEMBERSHIPS', payload }) as const,
  savePartnerMembershipsDetails: (payload: { partnerCode: string; members: Member[] }) =>
    ({ type: 'hmoDirect/SAVE_PARTNER_MEMBERSHIPS_DETAILS', payload }) as const,
};

export const HMODirectReducer = createReducer<HMODirectState, ActionsOf<typeof HMODirect>>(initialState, {
  'hmoDirect/SAVE_PARTNER_MEMBERSHIPS': (state, { payload }) => ({
    ...state,
    memberships: { ...state.memberships, ...payload },
  }),
  'hmoDirect/SAVE_PARTNER_MEMBERSHIPS_DETAILS': (state, { payload: { partnerCode, members } }) => ({
    ...state,
    membershipsDetails: {
      [partnerCode]: Object.fromEntries(members.map(({ memberid, details }) => [memberid, details])),
    },
  }),
});
