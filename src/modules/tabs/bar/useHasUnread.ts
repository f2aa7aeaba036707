import { TabScreenNames } from '@/core/screenNames';
import type { RootState } from '@/core/store/rootReducer';
import { useAppSelector } from '@/core/store/useAppSelector';
import { channelIDCreator } from '@/modules/messaging/channels';
import { hasChat } from '@/modules/messaging/order/hasChat';
import { unreadIDs } from '@/modules/orders/provider/orderLists';
import { TokenData } from '@/modules/queueTokens/provider/TokenData';

/** Whether a tab contains unread messages or orders. */
export function useHasUnread(tabName: string): boolean {
  const clinicChannelIds = TokenData.useValue((tokenData) => tokenData.data.targetIDs[TabScreenNames.Messages]) ?? [];
  return useAppSelector((state) => {
    if (tabName === TabScreenNames.Services) return hasUnreadItems(state, Object.values(unreadIDs));
    if (tabName === TabScreenNames.Messages) {
      return hasUnreadItems(state, [...clinicChannelIds, ...getOrderChannelIds(state)]);
    }
    return false;
  });
}

function getOrderChannelIds({ Delivery }: RootState): string[] {
  const orders = Delivery.allOrders.data ?? [];
  return orders.filter(hasChat).map(({ token, orderid }) => channelIDCreator.order(token, orderid));
}

/**
 * Don't add up the unread counts. If a list of orders has become shorter, its count is negative, and would hide the
 * unread items of another list.
 */
const hasUnreadItems = ({ Unread }: RootState, ids: string[]) => ids.some((id) => (Unread.unreadCount[id] ?? 0) > 0);
