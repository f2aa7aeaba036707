import { useMemo } from 'react';

import { useHasFailedForLong } from '@/core/reading/useHasFailedForLong';

import type { TokenDataValue } from './TokenData';
import { useAccountRefresh } from './useAccountRefresh';
import { useDetailsRefresh } from './useDetailsRefresh';
import { useLegacyRecordsCleanup, useRecordLists } from './useRecordLists';

export function useTokenData(): TokenDataValue {
  const { isRefreshing: isRefreshingAccount, refreshCount, failure: accountFailure, refreshFunc } = useAccountRefresh();
  // When `refreshCount` changes, `useDetailsRefresh` fetches the details that are still missing.
  const { isRefreshing: isRefreshingDetails, areDetailsMissing } = useDetailsRefresh(refreshCount);
  const isIncomplete = Boolean(accountFailure) || areDetailsMissing;
  const isIncompleteAfterRetry = useHasFailedForLong(isIncomplete);
  const recordLists = useRecordLists();
  useLegacyRecordsCleanup();

  return useMemo(
    () => ({
      refreshing: isRefreshingAccount || isRefreshingDetails,
      refreshing__fetchAccountDetails: isRefreshingAccount,
      refreshing__getTokenDetails: isRefreshingDetails,
      failure: accountFailure,
      isIncomplete,
      isStale: isIncompleteAfterRetry,
      refreshFunc,
      data: recordLists,
    }),
    [
      isRefreshingAccount,
      isRefreshingDetails,
      accountFailure,
      isIncomplete,
      isIncompleteAfterRetry,
      refreshFunc,
      recordLists,
    ],
  );
}
