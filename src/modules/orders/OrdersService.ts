import { query } from '@/core/requests/path';
import { createOperationRunner } from '@/core/requests/requestProcessor';
import { _get, _post } from '@/core/requests/requests';
import { parseAs } from '@/core/schemas/parseAs';
import { successResponseSchema } from '@/core/schemas/results';

import { ENDPOINTS } from './endpoints';
import { partnersResponseSchema } from './partners/schemas';
import { orderResponseSchema } from './schemas';
import { getAccountOrders } from './service';

const withErrorReport = createOperationRunner('OrdersService');
const postAsAccount = (url: string, body?: object) => _post(url, undefined, body).then(parseAs(successResponseSchema));

/** Fetches and changes the account's medicine orders, for the pharmacy screens. */
export const OrdersService = {
  getPartners: ({ partnerType, query: offset }: { partnerType?: string; query?: string | number } = {}) =>
    withErrorReport('getPartners', async () => {
      const url = ENDPOINTS.partners + query({ type: partnerType, offset });
      const { partners } = await _get(url).then(parseAs(partnersResponseSchema));
      return partners;
    }),

  getOrders: getAccountOrders,

  getSpecificOrder: (orderid: string) =>
    withErrorReport('getSpecificOrder', () => _get(ENDPOINTS.order(orderid)).then(parseAs(orderResponseSchema))),

  reportOrder: (orderid: string, report: object) =>
    withErrorReport('reportOrder', () => postAsAccount(ENDPOINTS.reportOrder(orderid), report)),

  reportPartner: (orderid: string, report: object) =>
    withErrorReport('reportPartner', () => postAsAccount(ENDPOINTS.reportPartner(orderid), report)),

  cancelOrder: (orderid: string, cancellation: object) =>
    withErrorReport('cancelOrder', () => postAsAccount(ENDPOINTS.cancel(orderid), cancellation)),

  /** Confirms that the pin that a pharmacist has set on the map is the correct delivery location. */
  confirmMapLink: (orderid: string) =>
    withErrorReport('confirmMapLink', () => postAsAccount(ENDPOINTS.confirmMapLink(orderid))),
};
