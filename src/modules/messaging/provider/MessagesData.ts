import { createDataProvider } from '@/core/dataProvider/createDataProvider';
import { EMPTY_VALUES } from '@/core/values';

import { type InboxData, InitialMessagesData } from '../inbox/types';
import { useMessagesData } from './useMessagesData';

export type MessagesDataValue = {
  /** Whether a screen has asked for the inbox, and it was built since. */
  ready: boolean;
  refreshing: boolean;
  /** Whether the orders or the bills didn't come at the last fetch. */
  hasFailed: boolean;
  /** Whether a record's chat didn't. */
  lacksChats: boolean;
  data: InboxData;
  /** Fetches chats, orders and bills, at most once in 30 seconds; by force also while a fetch runs. Goes on every 50. */
  func__Refresh(force?: boolean, recreateInterval?: boolean): void;
  /** Builds the inbox from what the store holds, and goes on. */
  func__CreateData(then?: (force: true) => void): void;
  /** Ends the periodic refresh. */
  func__DestroyInterval(): void;
  /** Rests while the screen that uses it is hidden. */
  func__StopAll(): void;
};

const withoutProvider: MessagesDataValue = {
  ready: false,
  refreshing: false,
  hasFailed: false,
  lacksChats: false,
  data: InitialMessagesData,
  func__Refresh: EMPTY_VALUES.emptyFunction,
  func__CreateData: EMPTY_VALUES.emptyFunction,
  func__DestroyInterval: EMPTY_VALUES.emptyFunction,
  func__StopAll: EMPTY_VALUES.emptyFunction,
};

/** The inbox: every conversation and unpaid bill of the account. */
export const MessagesData = createDataProvider('_messagesData', withoutProvider, useMessagesData);
