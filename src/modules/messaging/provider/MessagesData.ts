import { createDataProvider } from '@/core/dataProvider/createDataProvider';
import { emptyMultiQuery, type MultiQueryValue } from '@/core/dataProvider/useMultiQuery';

import { type InboxData, InitialMessagesData } from '../inbox/types';
import { useMessagesData } from './useMessagesData';

export type MessagesDataValue = MultiQueryValue & {
  /** Whether at least one chat with a clinic could not be fetched. `hasFailed` only covers the orders and bills. */
  hasMissingChats: boolean;
  data: InboxData;
  /**
   * Fetches the chats, orders and bills that weren't fetched in the last 30 seconds. `force` has no effect. Unless
   * `shouldPoll` is false, the inbox is then fetched again every 50 seconds.
   */
  func__Refresh(force?: boolean, shouldPoll?: boolean): void;
};

const defaultValue: MessagesDataValue = {
  ...emptyMultiQuery,
  hasMissingChats: false,
  data: InitialMessagesData,
};

/** The inbox: all chats and unpaid bills of the account. */
export const MessagesData = createDataProvider('_messagesData', defaultValue, useMessagesData);
