import { useCallback, useEffect } from 'react';

import { whenNetworkIdle } from '@/core/reading/whenNetworkIdle';
import { TabScreenNames } from '@/core/screenNames';
import { useAppSelector } from '@/core/store/useAppSelector';
import { MessagesData } from '@/modules/messaging/provider/MessagesData';
import { TokenData } from '@/modules/queueTokens/provider/TokenData';

/** How many messages of a baby's doctor are unread. */
export function useMessages(token: string) {
  const channels = TokenData.useValue(({ data }) => data.targetIDs[TabScreenNames.Messages]);
  const refreshInbox = MessagesData.useValue(({ func__Refresh }) => func__Refresh);
  const unreadMessagesCount = useAppSelector(({ Unread }) =>
    (channels ?? [])
      .filter((channel) => token && channel.includes(token))
      .reduce((sum, channel) => sum + (Unread.unreadCount[channel] ?? 0), 0),
  );
  const refresh = useCallback(() => refreshInbox(true, false), [refreshInbox]);
  useEffect(() => whenNetworkIdle(refresh), [refresh]);
  return { unreadMessagesCount, refresh };
}
