import { _get } from '@/core/requests/requests';
import { sendOnce } from '@/core/requests/sendOnce';
import { parseAs } from '@/core/schemas/parseAs';

import { ENDPOINTS } from './endpoints';
import { ordersResponseSchema, type PlacedOrder } from './schemas';

type ListItem = { testId?: unknown; brvId?: unknown; branchId?: unknown } | null;

/** Reduces tests and branches to their ids, so that a new price doesn't make it a different order. */
const replaceById = (_: string, value: ListItem) => value?.testId ?? value?.brvId ?? value?.branchId ?? value;

/**
 * Places an order without the risk of a duplicate. `order` must contain everything that the patient has entered, because
 * it identifies the order after a lost response.
 */
export const placeOrderOnce = (
  ordertype: 'medicine' | 'diagnostics' | 'homeservicelabs' | 'hpexpress',
  order: object,
  send: () => Promise<PlacedOrder>,
) =>
  sendOnce({
    kind: `order ${ordertype}`,
    payload: JSON.stringify(order, replaceById),
    send,
    async findExisting() {
      const { orders } = await _get(ENDPOINTS.accountOrders).then(parseAs(ordersResponseSchema));
      const activeOrders = orders.filter((listed) => listed.ordertype === ordertype && (listed.status ?? 0) >= 0);
      return activeOrders.map(({ orderid, daterequested = '', status }) => ({
        date: daterequested,
        done: { result: 1, orderid, daterequested, status },
      }));
    },
  });
