import { toPhil } from '@/core/dates/philippineTime';
import { EMPTY_VALUES } from '@/core/values';
import type { UnreadState } from '@/modules/messaging/unreadSlice';

import type { OrderRecord } from '../schemas';
import { checkStatusOngoing } from '../status/stages';

type OrderListName = 'ONGOING' | 'PAST';

export type OrderItem = OrderRecord & {
  /** The date of the order in Philippine time. */
  datestring: string;
  isAccountThatOrdered: boolean;
};

export type OrderLists = Record<OrderListName, OrderItem[]>;

export const InitialData: OrderLists = { ONGOING: EMPTY_VALUES.array, PAST: EMPTY_VALUES.array };

/** The keys under which the `Unread` slice stores the number of unread orders in each list. */
export const unreadIDs = { ONGOING: 'serviceData__ONGOING', PAST: 'serviceData__PAST' } as const;

export function grabOrderItems(orders: OrderRecord[] = [], accountId = ''): OrderLists {
  const listedOrders = orders.map((order) => ({
    ...order,
    datestring: toPhil(order.daterequested, 'h:mm A, MMM DD, YYYY'),
    isAccountThatOrdered: order.accountid === accountId,
  }));
  return {
    ONGOING: listedOrders.filter(({ status }) => checkStatusOngoing(status)),
    PAST: listedOrders.filter(({ status }) => !checkStatusOngoing(status)),
  };
}

/**
 * Returns by how many orders each list has grown since the patient last opened it. The number is negative if the list
 * has become shorter.
 */
export function getUnreadCount(lists: OrderLists, { lastReadItem }: UnreadState) {
  const countNewOrders = (listName: OrderListName) => {
    const orderCount = lists[listName].length;
    // For the lists of orders, `lastReadItem` contains the number of orders when the patient last opened the list.
    const previousCount = Number(lastReadItem[unreadIDs[listName]] ?? orderCount);
    return orderCount - previousCount;
  };
  return { [unreadIDs.ONGOING]: countNewOrders('ONGOING'), [unreadIDs.PAST]: countNewOrders('PAST') };
}
