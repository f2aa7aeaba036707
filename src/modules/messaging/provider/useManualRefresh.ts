import { TokenData } from '@/modules/queueTokens/provider/TokenData';

import { MessagesData } from './MessagesData';

/** For lists that show a message or a bill only with its doctor and patient: a refresh then fetches missing ones, too. */
export function useManualRefresh() {
  const lacksRecords = TokenData.useValue((records) => records.isIncomplete);
  const areRecordsOld = TokenData.useValue((records) => records.isStale);
  const refreshRecords = TokenData.useValue((records) => records.refreshFunc);
  const refreshMessages = MessagesData.useValue((messages) => messages.func__Refresh);
  const refresh = () => {
    if (lacksRecords) refreshRecords();
    refreshMessages(true);
  };
  return { lacksRecords, areRecordsOld, refresh };
}
