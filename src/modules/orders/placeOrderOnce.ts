import { _get } from '@/core/requests/requests';
import { sendOnce } from '@/core/requests/sendOnce';
import { parseAs } from '@/core/schemas/parseAs';

import { ENDPOINTS } from './endpoints';
import { ordersResponseSchema, type PlacedOrder } from './schemas';

type TestOrBranch = { testId?: unknown; brvId?: unknown; branchId?: unknown } | null;

/**
 * Replaces the tests and branches in an order with their ids. If only a price has changed, the order still counts as
 * the same order.
 */
const replaceWithID = (_fieldName: string, value: TestOrBranch) =>
  value?.testId ?? value?.brvId ?? value?.branchId ?? value;

/**
 * Sends an order, but never places it twice. If the response is lost and the patient sends the order again, the app
 * recognises the order by `orderContent`. This must contain everything that the patient has entered, and nothing that
 * changes between two attempts.
 */
export function placeOrderOnce(
  ordertype: 'medicine' | 'diagnostics' | 'homeservicelabs' | 'hpexpress',
  orderContent: object,
  send: () => Promise<PlacedOrder>,
): Promise<PlacedOrder> {
  const findPlacedOrders = async () => {
    const { orders } = await _get(ENDPOINTS.accountOrders).then(parseAs(ordersResponseSchema));
    const activeOrders = orders.filter((order) => order.ordertype === ordertype && (order.status ?? 0) >= 0);
    return activeOrders.map(({ orderid, daterequested = '', status }) => ({
      date: daterequested,
      returnValue: { result: 1, orderid, daterequested, status },
    }));
  };
  return sendOnce({
    kind: `order ${ordertype}`,
    payload: JSON.stringify(orderContent, replaceWithID),
    send,
    findExisting: findPlacedOrders,
  });
}
