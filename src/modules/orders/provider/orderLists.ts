import { toPhil } from '@/core/dates/philippineTime';
import { EMPTY_VALUES, toObjectEnum } from '@/core/values';
import type { UnreadState } from '@/modules/messaging/unreadSlice';

import type { OrderRecord } from '../schemas';
import { checkStatusOngoing } from '../status/stages';

const ServiceTypesByStatus = toObjectEnum(['ONGOING', 'PAST']);

type ServiceType = keyof typeof ServiceTypesByStatus;

export type OrderItem = OrderRecord & {
  /** The date of the order in Philippine time. */
  datestring: string;
  isAccountThatOrdered: boolean;
};

export type OrderLists = Record<ServiceType, OrderItem[]>;

export const InitialData: OrderLists = { ONGOING: EMPTY_VALUES.array, PAST: EMPTY_VALUES.array };

/** The ids in the `Unread` slice. */
export const unreadIDs = { ONGOING: 'serviceData__ONGOING', PAST: 'serviceData__PAST' } as const;

export function grabOrderItems(orders: OrderRecord[] = [], accountId = ''): OrderLists {
  const items = orders.map((order) => ({
    ...order,
    datestring: toPhil(order.daterequested, 'h:mm A, MMM DD, YYYY'),
    isAccountThatOrdered: order.accountid === accountId,
  }));
  return {
    ONGOING: items.filter(({ status }) => checkStatusOngoing(status)),
    PAST: items.filter(({ status }) => !checkStatusOngoing(status)),
  };
}

/** The number of orders added to each list since the patient last opened it. */
export const getUnreadCount = ({ ONGOING, PAST }: OrderLists, { lastReadItem }: UnreadState) => ({
  [unreadIDs.ONGOING]: ONGOING.length - Number(lastReadItem[unreadIDs.ONGOING] ?? ONGOING.length),
  [unreadIDs.PAST]: PAST.length - Number(lastReadItem[unreadIDs.PAST] ?? PAST.length),
});
