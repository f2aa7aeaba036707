import { readAs } from '@/core/replies/readAs';
import { doneReply } from '@/core/replies/results';
import { query } from '@/core/requests/path';
import { operationsOf } from '@/core/requests/requestProcessor';
import { _get, _post } from '@/core/requests/requests';

import { ENDPOINTS } from './endpoints';
import { partnersReply } from './partners/replies';
import { orderReply } from './replies';
import { getAccountOrders } from './service';

const run = operationsOf('OrdersService');
const post = (address: string, body?: object) => _post(address, undefined, body).then(readAs(doneReply));

/** The medicine orders of the account, for the pharmacy's screens. */
export const OrdersService = {
  getPartners: ({ partnerType: type, query: offset }: { partnerType?: string; query?: string | number } = {}) =>
    run('getPartners', async () => {
      const { partners } = await _get(ENDPOINTS.partners + query({ type, offset })).then(readAs(partnersReply));
      return partners;
    }),

  getOrders: getAccountOrders,

  getSpecificOrder: (orderid: string) =>
    run('getSpecificOrder', () => _get(ENDPOINTS.order(orderid)).then(readAs(orderReply))),

  reportOrder: (orderid: string, report: object) =>
    run('reportOrder', () => post(ENDPOINTS.reportOrder(orderid), report)),

  reportPartner: (orderid: string, report: object) =>
    run('reportPartner', () => post(ENDPOINTS.reportPartner(orderid), report)),

  cancelOrder: (orderid: string, cancellation: object) =>
    run('cancelOrder', () => post(ENDPOINTS.cancel(orderid), cancellation)),

  /** The pin that the pharmacist sent is where the order is to go. */
  confirmMapLink: (orderid: string) => run('confirmMapLink', () => post(ENDPOINTS.confirmMapLink(orderid))),
};
