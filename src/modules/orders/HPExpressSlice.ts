import { reducerOf } from '@/core/store/reducerOf';

export type HPExpressState = {
  defaultCatalog: unknown[];
  catalogDetails: Record<string, unknown>;
};

const initialState: HPExpressState = {
  defaultCatalog: [],
  catalogDetails: {},
};

export const HPExpress = {};

export const HPExpressReducer = reducerOf<HPExpressState, never>(initialState, {});
