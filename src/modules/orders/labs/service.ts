import { readAs } from '@/core/replies/readAs';
import { convertToParams, path } from '@/core/requests/path';
import { operationsOf } from '@/core/requests/requestProcessor';
import { _get } from '@/core/requests/requests';
import { store } from '@/core/store/store';

import { LOGCRASH_TAGS, ENDPOINTS as ORDERS } from '../endpoints';
import type { OrderFees, PlacedOrder } from '../replies';
import { bookTests, calculateFees } from '../service';
import { breakdownReply, catalogReply, type LabCatalogItem, type LabRequestBreakdown } from './replies';
import { HomeService, HPExpress } from './slices';

const ENDPOINTS = {
  labRequestBreakdown: (uploadid: string) => path`/diagnostics/account/labrequestbreakdown/${uploadid}`,
  catalog: '/homeservicelabs/catalog',
  hpexpresscalculation: '/diagnostics/account/calculateprice',
};

export type CatalogOptions = {
  /** The search text, and how many tests to pass over. */
  params?: { name?: string; skip?: number };
  /** "save" for the first page, "append" for the next, "searched" for every page of a search. */
  storeMethod?: 'save' | 'append' | 'searched' | 'none';
};

const catalogs = {
  home: {
    query: {},
    price: 'unitPrice',
    save: HomeService.updateCatalog,
    append: HomeService.appendCatalog,
    searched: HomeService.searchedCatalog,
  },
  express: {
    query: { hpeTest: true },
    price: 'HPERegSRP',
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
  const address = ENDPOINTS.catalog + convertToParams({ ...params, ...catalog.query });
  const { data } = await _get(address).then(readAs(catalogReply));
  const tests = data.map((test) => ({ ...test, id: test.testId, title: test.name, price: test[catalog.price] }));
  if (storeMethod !== 'none') store.dispatch(catalog[storeMethod](tests));
  return tests;
}

const run = operationsOf('HPExpressService');

/** The partner laboratory's tests in a doctor's request; none where it can't read the file. */
export const getLabRequestBreakdown = (uploadid: string): Promise<LabRequestBreakdown> =>
  run('labrequestbreakdown', () => _get(ENDPOINTS.labRequestBreakdown(uploadid)).then(readAs(breakdownReply)));

export function submitHPExpressForm(order: object): Promise<PlacedOrder> {
  const names = { tag: LOGCRASH_TAGS.HPEXPRESS_SUBMIT, event: 'order_labs_hpexpress' };
  return bookTests('hpexpress', ORDERS.diagnostics__account_orders, order, names);
}

export const calculateHPExpressFees = (order: object): Promise<OrderFees> =>
  calculateFees(LOGCRASH_TAGS.HPEXPRESS_CALCULATEFEES, ENDPOINTS.hpexpresscalculation, order);
