import { TokenData } from '@/modules/queueTokens/provider/TokenData';

import { MessagesData } from './MessagesData';

/** For the lists of chats and bills. They only show items whose doctor and patient are known from a patient record. */
export function useManualRefresh() {
  const hasMissingRecords = TokenData.useValue((records) => records.isIncomplete);
  const hasStaleRecords = TokenData.useValue((records) => records.isStale);
  const refreshRecords = TokenData.useValue((records) => records.refreshFunc);
  const refreshMessages = MessagesData.useValue((messages) => messages.func__Refresh);
  /** Called when the patient refreshes the list. */
  const refresh = () => {
    if (hasMissingRecords) refreshRecords();
    refreshMessages();
  };
  return {
    hasMissingRecords,
    /** Whether records are still missing after a retry. */
    hasStaleRecords,
    refresh,
  };
}
