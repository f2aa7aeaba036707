import { type ActionsOf, createReducer } from '@/core/store/createReducer';

import type { BranchRecord, PartnerRecord } from './schemas';

export type PartnerState = {
  partners: PartnerRecord[];
  partnersLastUpdated: string | null;
  /** The branches by partner code. */
  partnersBranches: Record<string, BranchRecord[]>;
};

const initialState: PartnerState = {
  partners: [],
  partnersLastUpdated: null,
  partnersBranches: {},
};

export const Partner = {
  updatePartners: (data: PartnerRecord[]) =>
    ({ type: 'partners/UPDATE_PARTNERS', data, lastUpdated: new Date().toISOString() }) as const,
  updatePartnersBranches: (partnercode: string, data: BranchRecord[]) =>
    ({ type: 'partners/UPDATE_PARTNERSBRANCHES', partnercode, data }) as const,
};

export const partnerReducer = createReducer<PartnerState, ActionsOf<typeof Partner>>(initialState, {
  'partners/UPDATE_PARTNERS': (state, { data, lastUpdated }) => ({
    ...state,
    partners: data,
    partnersLastUpdated: lastUpdated,
  }),
  'partners/UPDATE_PARTNERSBRANCHES': (state, { partnercode, data }) =>
    partnercode ? { ...state, partnersBranches: { ...state.partnersBranches, [partnercode]: data } } : state,
});
