/*
 * Keeps two catalogues of laboratory tests, `homeservice` and `hpexpress`, in the same state
 * shape. The action creators wrap the fetched tests in `data`, and each reducer maps its own
 * action types to the same three handlers. All three handlers add the tests to `catalogDetails`,
 * but a search leaves `defaultCatalog` as it was.
 */
import { type ActionsOf, createReducer } from '@/core/store/createReducer';
import { EMPTY_VALUES } from '@/core/values';

import type { LabCatalogItem } from './schemas';

export type LabCatalogState = {
  /** The fetched tests of the catalogue, without search results. */
  defaultCatalog: LabCatalogItem[];
  /** All fetched tests by id, including search results. */
  catalogDetails: Record<string, LabCatalogItem>;
};

const initialState: LabCatalogState = { defaultCatalog: EMPTY_VALUES.array, catalogDetails: {} };

/**
 * The `Type` parameter keeps each action type as a literal instead of widening it to `string`.
 */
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

/**
 * Merges by id: a test that is fetched again overwrites its older entry, and tests that aren't in
 * the new data stay.
 */
const saveTestsByID: CatalogReducer = (state, { data: tests }) => {
  const testsByID = Object.fromEntries(tests.map((test) => [test.id, test]));
  return { ...state, catalogDetails: { ...state.catalogDetails, ...testsByID } };
};
const replaceCatalog: CatalogReducer = (state, { data: tests }) => ({
  ...saveTestsByID(state, { data: tests }),
  defaultCatalog: tests,
});
/**
 * With A and B stored and C as the next page, `defaultCatalog` becomes A, B, C. The stored tests
 * come first, so the pages keep their order.
 */
const appendToCatalog: CatalogReducer = (state, { data: nextPage }) =>
  replaceCatalog(state, { data: [...state.defaultCatalog, ...nextPage] });

export const homeServiceReducer = createReducer<LabCatalogState, ActionsOf<typeof HomeService>>(initialState, {
  'homeservice/UPDATE_CATALOG': replaceCatalog,
  'homeservice/APPEND_CATALOG': appendToCatalog,
  'homeservice/SEARCHED_CATALOG': saveTestsByID,
});

export const HPExpressReducer = createReducer<LabCatalogState, ActionsOf<typeof HPExpress>>(initialState, {
  'hpexpress/UPDATE_CATALOG': replaceCatalog,
  'hpexpress/APPEND_CATALOG': appendToCatalog,
  'hpexpress/SEARCHED_CATALOG': saveTestsByID,
});
