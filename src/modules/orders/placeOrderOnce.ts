import { _get } from '@/core/requests/requests';
import { sendOnce } from '@/core/requests/sendOnce';
import { parseAs } from '@/core/schemas/parseAs';

import { ENDPOINTS } from './endpoints';
import { ordersResponseSchema, type PlacedOrder } from './schemas';

type TestOrBranch = { testId?: unknown; brvId?: unknown; branchId?: unknown } | null;

/** Returns a text that is the same for two attempts to place the same order, even if a price has changed. */
function createTextToCompare(orderContent: object): string {
  // `JSON.stringify` calls this function for each field, and uses the result instead of the value.
  const replaceTestOrBranchWithID = (_fieldName: string, value: TestOrBranch) =>
    value?.testId ?? value?.brvId ?? value?.branchId ?? value;
  return JSON.stringify(orderContent, replaceTestOrBranchWithID);
}

/**
 * Never places the same order twice after a lost response. `orderContent` must contain everything that the patient has
 * entered, and nothing that changes between two attempts.
 */
export function placeOrderOnce(
  ordertype: 'medicine' | 'diagnostics' | 'homeservicelabs' | 'hpexpress',
  orderContent: object,
  send: () => Promise<PlacedOrder>,
): Promise<PlacedOrder> {
  const findPlacedOrders = async () => {
    const { orders } = await _get(ENDPOINTS.accountOrders).then(parseAs(ordersResponseSchema));
    // A negative status means that the order has failed or was cancelled.
    const activeOrders = orders.filter((order) => order.ordertype === ordertype && (order.status ?? 0) >= 0);
    return activeOrders.map(({ orderid, daterequested = '', status }) => {
      // Recreate the lost response to the order. The `result` 1 means success.
      const placedOrder = { result: 1, orderid, daterequested, status };
      return { date: daterequested, returnValue: placedOrder };
    });
  };
  return sendOnce({
    requestKind: `order ${ordertype}`,
    payload: createTextToCompare(orderContent),
    send,
    findExistingEntries: findPlacedOrders,
  });
}
