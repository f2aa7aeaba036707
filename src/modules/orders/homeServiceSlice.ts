/*
 * Sets up a catalogue state that starts empty and has no action handlers, as its action type
 * `never` shows.
 */
import { reducerOf } from '@/core/store/reducerOf';

export type HomeServiceState = {
  defaultCatalog: unknown[];
  catalogDetails: Record<string, unknown>;
};

const initialState: HomeServiceState = {
  defaultCatalog: [],
  catalogDetails: {},
};

export const HomeService = {};

export const homeServiceReducer = reducerOf<HomeServiceState, never>(initialState, {});
