import { TokenData } from '@/modules/queueTokens/provider/TokenData';

import { MessagesData } from './MessagesData';

/** Lists of chats and bills hide items without a patient record, so a refresh also fetches missing records. */
export function useManualRefresh() {
  const hasMissingRecords = TokenData.useValue((records) => records.isIncomplete);
  const areRecordsMissingAfterRetry = TokenData.useValue((records) => records.isStale);
  const refreshRecords = TokenData.useValue((records) => records.refreshFunc);
  const refreshMessages = MessagesData.useValue((messages) => messages.func__Refresh);
  /** Called when the patient refreshes the list. */
  const refresh = () => {
    if (hasMissingRecords) refreshRecords();
    refreshMessages();
  };
  return { hasMissingRecords, hasStaleRecords: areRecordsMissingAfterRetry, refresh };
}
