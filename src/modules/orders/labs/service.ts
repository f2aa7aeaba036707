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
  type LabCatalogItem,
  type LabRequestBreakdown,
  labRequestResponseSchema,
} from './schemas';
import { HomeService, HPExpress } from './slices';

const ENDPOINTS = {
  labRequestBreakdown: (uploadid: string) => path`/diagnostics/account/labrequestbreakdown/${uploadid}`,
  catalog: '/homeservicelabs/catalog',
  hpexpresscalculation: '/diagnostics/account/calculateprice',
};

export type CatalogOptions = {
  /** `name` is the text that the patient searches for. `skip` is the number of tests on the previous pages. */
  params?: { name?: string; skip?: number };
  /**
   * How to store the fetched tests. "save" replaces the stored catalogue with the fetched tests. "append" adds the next
   * page to the stored catalogue. "searched" stores search results. "none" stores nothing.
   */
  storeMethod?: 'save' | 'append' | 'searched' | 'none';
};

/** The catalogues of laboratory tests: `home` for tests at the patient's home, `express` for tests at a branch. */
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

export const getHomeServiceCatalog = (options?: CatalogOptions) => fetchCatalog('home', options);
export const getHPExpressCatalog = (options?: CatalogOptions) => fetchCatalog('express', options);

async function fetchCatalog(
  bookingType: keyof typeof catalogs,
  { params, storeMethod = 'save' }: CatalogOptions = {},
): Promise<LabCatalogItem[]> {
  const { query, priceField, ...createActions } = catalogs[bookingType];
  const url = ENDPOINTS.catalog + convertToParams({ ...params, ...query });
  const { data } = await _get(url).then(parseAs(catalogResponseSchema));
  const tests = data.map((test) => ({ ...test, id: test.testId, title: test.name, price: test[priceField] }));
  if (storeMethod !== 'none') {
    const createAction = createActions[storeMethod];
    store.dispatch(createAction(tests));
  }
  return tests;
}

const withErrorReport = createOperationRunner('HPExpressService');

/** Fetches the tests that the laboratory has recognised in the file of a lab request. */
export const getLabRequestBreakdown = (uploadid: string): Promise<LabRequestBreakdown> =>
  withErrorReport('labrequestbreakdown', () =>
    _get(ENDPOINTS.labRequestBreakdown(uploadid)).then(parseAs(labRequestResponseSchema)),
  );

export const submitHPExpressForm = (order: object): Promise<PlacedOrder> =>
  bookLabTests({
    ordertype: 'hpexpress',
    url: ORDER_ENDPOINTS.diagnostics__account_orders,
    order,
    crashTag: LOGCRASH_TAGS.HPEXPRESS_SUBMIT,
    eventName: 'order_labs_hpexpress',
  });

export const calculateHPExpressFees = (order: object): Promise<OrderFees> =>
  calculateFees({ url: ENDPOINTS.hpexpresscalculation, order, crashTag: LOGCRASH_TAGS.HPEXPRESS_CALCULATEFEES });
