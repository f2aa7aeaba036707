import { convertToParams, path } from '@/core/requests/path';
import { createOperationRunner } from '@/core/requests/requestProcessor';
import { _get } from '@/core/requests/requests';
import { parseAs } from '@/core/schemas/parseAs';
import { store } from '@/core/store/store';

import { LOGCRASH_TAGS, ENDPOINTS as ORDER_ENDPOINTS } from '../endpoints';
import type { OrderFees, PlacedOrder } from '../schemas';
import { bookLabTests, calculateFees } from '../service';
import {
  catalogResponseSchema,
  createBreakdownResponseSchema,
  type LabCatalogItem,
  type LabRequestBreakdown,
} from './schemas';
import { HomeService, HPExpress } from './slices';

const ENDPOINTS = {
  labRequestBreakdown: (uploadid: string) => path`/diagnostics/account/labrequestbreakdown/${uploadid}`,
  catalog: '/homeservicelabs/catalog',
  hpexpresscalculation: '/diagnostics/account/calculateprice',
};

export type CatalogOptions = {
  /** `name` is the search text, `skip` the number of tests to skip. */
  params?: { name?: string; skip?: number };
  /** "save" for the first page, "append" for the next pages, "searched" for search results. */
  storeMethod?: 'save' | 'append' | 'searched' | 'none';
};

const catalogs = {
  home: {
    query: {},
    priceField: 'unitPrice',
    save: HomeService.updateCatalog,
    append: HomeService.appendCatalog,
    searched: HomeService.searchedCatalog,
  },
  express: {
    query: { hpeTest: true },
    priceField: 'HPERegSRP',
    save: HPExpress.updateHPECatalog,
    append: HPExpress.appendHPECatalog,
    searched: HPExpress.searchedHPECatalog,
  },
} as const;

export const getHomeServiceCatalog = (options?: CatalogOptions) => getCatalog('home', options);
export const getHPExpressCatalog = (options?: CatalogOptions) => getCatalog('express', options);

async function getCatalog(
  kind: keyof typeof catalogs,
  { params, storeMethod = 'save' }: CatalogOptions = {},
): Promise<LabCatalogItem[]> {
  const catalog = catalogs[kind];
  const url = ENDPOINTS.catalog + convertToParams({ ...params, ...catalog.query });
  const { data } = await _get(url).then(parseAs(catalogResponseSchema));
  const tests = data.map((test) => ({ ...test, id: test.testId, title: test.name, price: test[catalog.priceField] }));
  if (storeMethod !== 'none') store.dispatch(catalog[storeMethod](tests));
  return tests;
}

const withErrorReport = createOperationRunner('HPExpressService');

/** Fetches the tests in a doctor's lab request. The list is empty if the laboratory can't read the file. */
export const getLabRequestBreakdown = (uploadid: string): Promise<LabRequestBreakdown> =>
  withErrorReport('labrequestbreakdown', () =>
    _get(ENDPOINTS.labRequestBreakdown(uploadid)).then(parseAs(createBreakdownResponseSchema)),
  );

export function submitHPExpressForm(order: object): Promise<PlacedOrder> {
  const names = { tag: LOGCRASH_TAGS.HPEXPRESS_SUBMIT, event: 'order_labs_hpexpress' };
  return bookLabTests('hpexpress', ORDER_ENDPOINTS.diagnostics__account_orders, order, names);
}

export const calculateHPExpressFees = (order: object): Promise<OrderFees> =>
  calculateFees(LOGCRASH_TAGS.HPEXPRESS_CALCULATEFEES, ENDPOINTS.hpexpresscalculation, order);
