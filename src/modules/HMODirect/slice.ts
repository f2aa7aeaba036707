import { type ActionsOf, reducerOf } from '@/core/store/reducerOf';

export type HMODirectState = {
  /** The account's memberships: member ids by partner code. */
  memberships: Record<string, string[]>;
  membershipsDetails: Record<string, unknown>;
};

const initialState: HMODirectState = {
  memberships: {},
  membershipsDetails: {},
};

export const HMODirect = {
  savePartnerMemberships: (payload: HMODirectState['memberships']) =>
    ({ type: 'hmoDirect/SAVE_PARTNER_MEMBERSHIPS', payload }) as const,
};

export const HMODirectReducer = reducerOf<HMODirectState, ActionsOf<typeof HMODirect>>(initialState, {
  'hmoDirect/SAVE_PARTNER_MEMBERSHIPS': (state, { payload }) => ({
    ...state,
    memberships: { ...state.memberships, ...payload },
  }),
});
