import { type ActionsOf, reducerOf } from '@/core/store/reducerOf';
import { EMPTY_VALUES } from '@/core/values';

import type { LabCatalogItem } from './replies';

export type LabCatalogState = {
  /** The pages of the whole catalogue that were listed so far. */
  defaultCatalog: LabCatalogItem[];
  /** Every test seen, also in searches, so that a chosen one can always be found. */
  catalogDetails: Record<string, LabCatalogItem>;
};

const initialState: LabCatalogState = { defaultCatalog: EMPTY_VALUES.array, catalogDetails: {} };

const creator =
  <Type extends string>(type: Type) =>
  (data: LabCatalogItem[]) => ({ type, data });

export const HomeService = {
  updateCatalog: creator('homeservice/UPDATE_CATALOG'),
  appendCatalog: creator('homeservice/APPEND_CATALOG'),
  searchedCatalog: creator('homeservice/SEARCHED_CATALOG'),
};

export const HPExpress = {
  updateHPECatalog: creator('hpexpress/UPDATE_CATALOG'),
  appendHPECatalog: creator('hpexpress/APPEND_CATALOG'),
  searchedHPECatalog: creator('hpexpress/SEARCHED_CATALOG'),
};

type Change = (state: LabCatalogState, action: { data: LabCatalogItem[] }) => LabCatalogState;

const remember: Change = (state, { data }) => ({
  ...state,
  catalogDetails: { ...state.catalogDetails, ...Object.fromEntries(data.map((test) => [test.id, test])) },
});
const replace: Change = (state, { data }) => ({ ...remember(state, { data }), defaultCatalog: data });
const append: Change = (state, { data }) => replace(state, { data: [...state.defaultCatalog, ...data] });

export const homeServiceReducer = reducerOf<LabCatalogState, ActionsOf<typeof HomeService>>(initialState, {
  'homeservice/UPDATE_CATALOG': replace,
  'homeservice/APPEND_CATALOG': append,
  'homeservice/SEARCHED_CATALOG': remember,
});

export const HPExpressReducer = reducerOf<LabCatalogState, ActionsOf<typeof HPExpress>>(initialState, {
  'hpexpress/UPDATE_CATALOG': replace,
  'hpexpress/APPEND_CATALOG': append,
  'hpexpress/SEARCHED_CATALOG': remember,
});
