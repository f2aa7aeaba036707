import type { ComponentType } from 'react';

import { NotificationBadge } from '@/components/widgets/NotificationBadge';
import { TabScreenNames } from '@/core/screenNames';
import { useAppSelector } from '@/core/store/useAppSelector';
import { channelIDCreator } from '@/modules/messaging/channels';
import { unreadIDs } from '@/modules/orders/provider/orderLists';
import { TokenData } from '@/modules/queueTokens/provider/TokenData';

function Badge__Messages() {
  const channels = TokenData.useValue((value) => value.data.targetIDs[TabScreenNames.Messages]) ?? [];
  const count = useAppSelector(({ Unread, Delivery }) => {
    const orderChats = (Delivery.allOrders.data ?? []).map(({ token, orderid }) =>
      channelIDCreator.order(token, orderid),
    );
    return [...channels, ...orderChats].filter((id) => Unread.unreadCount[id]).length;
  });
  return <NotificationBadge size="small" count={count} />;
}

function Badge__Services() {
  // A list that has lost an order counts below 0, which must not hide what the other has gained.
  const count = useAppSelector(({ Unread }) =>
    Object.values(unreadIDs).reduce((sum, id) => sum + Math.max(0, Unread.unreadCount[id] ?? 0), 0),
  );
  return <NotificationBadge size="small" count={count} />;
}

export const NotifBadgeVariations: Partial<Record<string, ComponentType>> = {
  [TabScreenNames.Messages]: Badge__Messages,
  [TabScreenNames.Services]: Badge__Services,
};
