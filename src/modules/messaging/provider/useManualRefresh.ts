import { TokenData } from '@/modules/queueTokens/provider/TokenData';

import { MessagesData } from './MessagesData';

/**
 * Returns the function with which the patient refreshes a list of chats or bills. The list only shows items whose
 * doctor and patient are known, so a refresh also fetches missing patient records.
 */
export function useManualRefresh() {
  const hasMissingRecords = TokenData.useValue((records) => records.isIncomplete);
  const hasStaleRecords = TokenData.useValue((records) => records.isStale);
  const refreshRecords = TokenData.useValue((records) => records.refreshFunc);
  const refreshMessages = MessagesData.useValue((messages) => messages.func__Refresh);
  const refresh = () => {
    if (hasMissingRecords) refreshRecords();
    refreshMessages();
  };
  return { hasMissingRecords, hasStaleRecords, refresh };
}
