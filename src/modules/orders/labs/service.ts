import { convertToParams, path } from '@/core/requests/path';
import { readAs } from '@/core/requests/readAs';
import { reportedInDetail } from '@/core/requests/reported';
import { operationsOf } from '@/core/requests/requestProcessor';
import { _get, _post } from '@/core/requests/requests';
import { type Callbacks, settle } from '@/core/requests/settle';
import { store } from '@/core/store/store';

import { LOGCRASH_TAGS, ENDPOINTS as ORDERS } from '../endpoints';
import { placeOnce } from '../placeOnce';
import { bookedReply, type OrderFees, type PlacedOrder } from '../replies';
import { announceTests, calculateFees } from '../service';
import { breakdownReply, catalogReply, type LabCatalogItem, type LabRequestBreakdown } from './replies';
import { HomeService, HPExpress } from './slices';

const ENDPOINTS = {
  labRequestBreakdown: (uploadid: string) => path`/diagnostics/account/labrequestbreakdown/${uploadid}`,
  catalog: '/homeservicelabs/catalog',
  hpexpresscalculation: '/diagnostics/account/calculateprice',
};

export type CatalogOptions = Callbacks<LabCatalogItem[]> & {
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

export const getHomeServiceCatalog = (options?: CatalogOptions): void => getCatalog('home', options);
export const getHPExpressCatalog = (options?: CatalogOptions): void => getCatalog('express', options);

function getCatalog(kind: keyof typeof catalogs, { params, storeMethod = 'save', ...callbacks }: CatalogOptions = {}) {
  const catalog = catalogs[kind];
  const fetch = async () => {
    const address = ENDPOINTS.catalog + convertToParams({ ...params, ...catalog.query });
    const { data } = await _get(address).then(readAs(catalogReply));
    const tests = data.map((test) => ({ ...test, id: test.testId, title: test.name, price: test[catalog.price] }));
    if (storeMethod !== 'none') store.dispatch(catalog[storeMethod](tests));
    return tests;
  };
  settle(fetch(), callbacks);
}

const run = operationsOf('HPExpressService');

/** The partner laboratory's tests in a doctor's request; none where it can't read the file. */
export const getLabRequestBreakdown = (uploadid: string): Promise<LabRequestBreakdown> =>
  run('labrequestbreakdown', () => _get(ENDPOINTS.labRequestBreakdown(uploadid)).then(readAs(breakdownReply)));

export function submitHPExpressForm(order: object, callbacks?: Callbacks<PlacedOrder>): void {
  const booking = placeOnce('hpexpress', order, () =>
    _post(ORDERS.diagnostics__account_orders, undefined, order, { timeoutSeconds: 60 }).then(readAs(bookedReply)),
  );
  settle(
    reportedInDetail(LOGCRASH_TAGS.HPEXPRESS_SUBMIT, booking).then(announceTests('order_labs_hpexpress', order)),
    callbacks,
  );
}

export const calculateHPExpressFees = (order: object, callbacks?: Callbacks<OrderFees>): void =>
  calculateFees(LOGCRASH_TAGS.HPEXPRESS_CALCULATEFEES, ENDPOINTS.hpexpresscalculation, order, callbacks);
