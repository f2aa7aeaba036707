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
const post = (url: string, body?: object) => _post(url, undefined, body).then(parseAs(successResponseSchema));

/** The medicine orders of the account, for the pharmacy screens. */
export const OrdersService = {
  getPartners: ({ partnerType: type, query: offset }: { partnerType?: string; query?: string | number } = {}) =>
    withErrorReport('getPartners', async () => {
      const { partners } = await _get(ENDPOINTS.partners + query({ type, offset })).then(
        parseAs(partnersResponseSchema),
      );
      return partners;
    }),

  getOrders: getAccountOrders,

  getSpecificOrder: (orderid: string) =>
    withErrorReport('getSpecificOrder', () => _get(ENDPOINTS.order(orderid)).then(parseAs(orderResponseSchema))),

  reportOrder: (orderid: string, report: object) =>
    withErrorReport('reportOrder', () => post(ENDPOINTS.reportOrder(orderid), report)),

  reportPartner: (orderid: string, report: object) =>
    withErrorReport('reportPartner', () => post(ENDPOINTS.reportPartner(orderid), report)),

  cancelOrder: (orderid: string, cancellation: object) =>
    withErrorReport('cancelOrder', () => post(ENDPOINTS.cancel(orderid), cancellation)),

  /** Confirms that the pharmacist's map pin is the correct delivery location. */
  confirmMapLink: (orderid: string) => withErrorReport('confirmMapLink', () => post(ENDPOINTS.confirmMapLink(orderid))),
};
