import { useCallback, useEffect, useMemo } from 'react';

import { useParts } from '@/core/dataProvider/useParts';
import { useRead } from '@/core/reading/useRead';
import { recordOf } from '@/core/replies/shapes';
import { ActionCreators } from '@/core/store/ActionCreators';
import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useReconnected, useSocketEvent } from '@/modules/realtime/SocketContext';

import { getDevudorBranches } from '../partners/service';
import { getAccountOrders } from '../service';
import { getUnreadCount, grabOrderItems, type OrderLists, unreadIDs } from './orderLists';
import type { ServicesDataValue } from './ServicesData';

const { updateUnreadCount, updateUnreadData } = ActionCreators.Unread;

const source = {
  parts: () => ['orders'],
  read: () => getAccountOrders().then(() => new Map()),
  replacesOlder: true,
  followsRecords: true,
};

export function useServicesData(): ServicesDataValue {
  const accountId = useAppSelector((state) => state.Account.accountId);
  const orders = useAppSelector((state) => state.Delivery.allOrders.data);
  const data = useMemo(() => grabOrderItems(orders, accountId), [orders, accountId]);
  useEffect(() => countUnread(data), [data]);
  // Their numbers are called to confirm an order.
  useRead(getDevudorBranches, []);

  const { list, catchUp } = useParts(source);
  // A laboratory may tell of a change in any of its messages.
  useSocketEvent('order message', recordOf({}), catchUp);
  useReconnected(catchUp);
  const { refresh } = list;
  const func__Refresh = useCallback(
    (force = false, evenIfFresh = false) => refresh({ anew: force && evenIfFresh, repeats: true }),
    [refresh],
  );
  return useMemo(() => ({ ...list, data, func__Refresh }), [list, data, func__Refresh]);
}

/** Orders that were there before anything was counted are not new. */
function countUnread(lists: OrderLists): void {
  const { ONGOING, PAST } = lists;
  if (!ONGOING.length && !PAST.length) return;
  const { Unread } = store.getState();
  const unreadCount = getUnreadCount(lists, Unread);
  const isCounted = Object.values(unreadIDs).some((id) => id in Unread.unreadCount);
  if (isCounted) store.dispatch(updateUnreadCount(unreadCount));
  else {
    const lastReadItem = { [unreadIDs.ONGOING]: ONGOING.length, [unreadIDs.PAST]: PAST.length };
    store.dispatch(updateUnreadData({ unreadCount, lastReadItem }));
  }
}
