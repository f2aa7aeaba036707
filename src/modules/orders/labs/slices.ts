import { type ActionsOf, createReducer } from '@/core/store/createReducer';
import { EMPTY_VALUES } from '@/core/values';

import type { LabCatalogItem } from './schemas';

export type LabCatalogState = {
  /** The loaded pages of the catalogue, without search results. */
  defaultCatalog: LabCatalogItem[];
  /** All loaded tests by id, including search results, to look up selected tests. */
  catalogDetails: Record<string, LabCatalogItem>;
};

const initialState: LabCatalogState = { defaultCatalog: EMPTY_VALUES.array, catalogDetails: {} };

const createAction =
  <Type extends string>(type: Type) =>
  (data: LabCatalogItem[]) => ({ type, data });

export const HomeService = {
  updateCatalog: createAction('homeservice/UPDATE_CATALOG'),
  appendCatalog: createAction('homeservice/APPEND_CATALOG'),
  searchedCatalog: createAction('homeservice/SEARCHED_CATALOG'),
};

export const HPExpress = {
  updateHPECatalog: createAction('hpexpress/UPDATE_CATALOG'),
  appendHPECatalog: createAction('hpexpress/APPEND_CATALOG'),
  searchedHPECatalog: createAction('hpexpress/SEARCHED_CATALOG'),
};

type CatalogReducer = (state: LabCatalogState, action: { data: LabCatalogItem[] }) => LabCatalogState;

const saveDetails: CatalogReducer = (state, { data }) => ({
  ...state,
  catalogDetails: { ...state.catalogDetails, ...Object.fromEntries(data.map((test) => [test.id, test])) },
});
const replaceCatalog: CatalogReducer = (state, { data }) => ({ ...saveDetails(state, { data }), defaultCatalog: data });
const appendToCatalog: CatalogReducer = (state, { data }) =>
  replaceCatalog(state, { data: [...state.defaultCatalog, ...data] });

export const homeServiceReducer = createReducer<LabCatalogState, ActionsOf<typeof HomeService>>(initialState, {
  'homeservice/UPDATE_CATALOG': replaceCatalog,
  'homeservice/APPEND_CATALOG': appendToCatalog,
  'homeservice/SEARCHED_CATALOG': saveDetails,
});

export const HPExpressReducer = createReducer<LabCatalogState, ActionsOf<typeof HPExpress>>(initialState, {
  'hpexpress/UPDATE_CATALOG': replaceCatalog,
  'hpexpress/APPEND_CATALOG': appendToCatalog,
  'hpexpress/SEARCHED_CATALOG': saveDetails,
});
