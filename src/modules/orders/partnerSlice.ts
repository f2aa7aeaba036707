/*
 * Sets up a partner state that starts empty, with null as the time of the last update and no
 * action handlers.
 */
import { reducerOf } from '@/core/store/reducerOf';

export type PartnerState = {
  partners: unknown[];
  partnersLastUpdated: string | null;
  partnersBranches: Record<string, unknown[]>;
};

const initialState: PartnerState = {
  partners: [],
  partnersLastUpdated: null,
  partnersBranches: {},
};

export const Partner = {};

export const partnerReducer = reducerOf<PartnerState, never>(initialState, {});
