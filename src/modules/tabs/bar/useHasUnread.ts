import { TabScreenNames } from '@/core/screenNames';
import type { RootState } from '@/core/store/rootReducer';
import { useAppSelector } from '@/core/store/useAppSelector';
import { channelIDCreator } from '@/modules/messaging/channels';
import { hasChat } from '@/modules/messaging/order/hasChat';
import { unreadIDs } from '@/modules/orders/provider/orderLists';
import { TokenData } from '@/modules/queueTokens/provider/TokenData';

/** Whether something unread waits on the tab. */
export function useHasUnread(tab: string): boolean {
  const chats = TokenData.useValue((value) => value.data.targetIDs[TabScreenNames.Messages]) ?? [];
  return useAppSelector((state) => {
    if (tab === TabScreenNames.Services) return hasUnread(state, Object.values(unreadIDs));
    return tab === TabScreenNames.Messages && hasUnread(state, [...chats, ...orderChats(state)]);
  });
}

const orderChats = ({ Delivery }: RootState) =>
  (Delivery.allOrders.data ?? []).filter(hasChat).map(({ token, orderid }) => channelIDCreator.order(token, orderid));

/** A list that has lost an order counts below 0, which must not hide what the other has gained. */
const hasUnread = ({ Unread }: RootState, ids: string[]) => ids.some((id) => (Unread.unreadCount[id] ?? 0) > 0);
