import { toPhil } from '@/core/dates/philippineTime';
import { EMPTY_VALUES, toObjectEnum } from '@/core/values';
import type { UnreadState } from '@/modules/messaging/unreadSlice';

import type { OrderRecord } from '../replies';
import { checkStatusOngoing } from '../status/stages';

const ServiceTypesByStatus = toObjectEnum(['ONGOING', 'PAST']);

type ServiceType = keyof typeof ServiceTypesByStatus;

export type OrderItem = OrderRecord & {
  /** When it was ordered, in Philippine time. */
  datestring: string;
  isAccountThatOrdered: boolean;
};

export type OrderLists = Record<ServiceType, OrderItem[]>;

export const InitialData: OrderLists = { ONGOING: EMPTY_VALUES.array, PAST: EMPTY_VALUES.array };

/** Under which ids the unread orders of each list are counted. */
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

/** How many orders each list has gained since the patient last looked at it. */
export const getUnreadCount = ({ ONGOING, PAST }: OrderLists, { lastReadItem }: UnreadState) => ({
  [unreadIDs.ONGOING]: ONGOING.length - Number(lastReadItem[unreadIDs.ONGOING] ?? ONGOING.length),
  [unreadIDs.PAST]: PAST.length - Number(lastReadItem[unreadIDs.PAST] ?? PAST.length),
});
