import { useCallback, useEffect } from 'react';

import { whenNetworkIdle } from '@/core/reading/whenNetworkIdle';
import { TabScreenNames } from '@/core/screenNames';
import { useAppSelector } from '@/core/store/useAppSelector';
import { MessagesData } from '@/modules/messaging/provider/MessagesData';
import { TokenData } from '@/modules/queueTokens/provider/TokenData';

/** Returns the number of unread messages from the baby's doctor. */
export function useMessages(recordToken: string) {
  const channels = TokenData.useValue(({ data }) => data.targetIDs[TabScreenNames.Messages]);
  const refreshInbox = MessagesData.useValue(({ func__Refresh }) => func__Refresh);
  const unreadMessagesCount = useAppSelector(({ Unread }) => {
    // The name of a chat's channel contains the token of the patient record.
    const babyChannels = (channels ?? []).filter((channel) => recordToken && channel.includes(recordToken));
    return babyChannels.reduce((total, channel) => total + (Unread.unreadCount[channel] ?? 0), 0);
  });
  const refresh = useCallback(() => {
    const isForced = true;
    const shouldPoll = false;
    refreshInbox(isForced, shouldPoll);
  }, [refreshInbox]);
  useEffect(() => whenNetworkIdle(refresh), [refresh]);
  return { unreadMessagesCount, refresh };
}
