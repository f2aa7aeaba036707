import { createDataProvider } from '@/core/dataProvider/createDataProvider';
import { emptyMultiRead, type MultiReadValue } from '@/core/dataProvider/useMultiRead';

import { type InboxData, InitialMessagesData } from '../inbox/types';
import { useMessagesData } from './useMessagesData';

export type MessagesDataValue = MultiReadValue & {
  /** Whether the chat with at least one clinic could not be fetched. `hasFailed` only covers the orders and bills. */
  lacksChats: boolean;
  data: InboxData;
  /**
   * Fetches the chats, orders and bills that weren't fetched in the last 30 seconds. `force` has no effect. Unless
   * `repeats` is false, the inbox is then fetched every 50 seconds.
   */
  func__Refresh(force?: boolean, repeats?: boolean): void;
};

const defaultValue: MessagesDataValue = {
  ...emptyMultiRead,
  lacksChats: false,
  data: InitialMessagesData,
};

/** The inbox: all chats and unpaid bills of the account. */
export const MessagesData = createDataProvider('_messagesData', defaultValue, useMessagesData);
