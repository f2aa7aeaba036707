import { createDataProvider } from '@/core/dataProvider/createDataProvider';
import { emptyMultiRead, type MultiReadValue } from '@/core/dataProvider/useMultiRead';

import { type InboxData, InitialMessagesData } from '../inbox/types';
import { useMessagesData } from './useMessagesData';

export type MessagesDataValue = MultiReadValue & {
  /** Whether a record's chat didn't come. That isn't a part of `hasFailed`. */
  lacksChats: boolean;
  data: InboxData;
  /** Fetches chats, orders and bills at most once in 30 seconds, also by force. Unless told not to, it goes on every 50. */
  func__Refresh(force?: boolean, repeats?: boolean): void;
};

const withoutProvider: MessagesDataValue = {
  ...emptyMultiRead,
  lacksChats: false,
  data: InitialMessagesData,
};

/** The inbox: every conversation and unpaid bill of the account. */
export const MessagesData = createDataProvider('_messagesData', withoutProvider, useMessagesData);
