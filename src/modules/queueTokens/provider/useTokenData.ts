import { useMemo } from 'react';

import { useDebouncedFailure } from '@/core/reading/useDebouncedFailure';

import type { TokenDataValue } from './TokenData';
import { useAccountRefresh } from './useAccountRefresh';
import { useDetailsRefresh } from './useDetailsRefresh';
import { useLegacyRecordsCleanup, useRecordLists } from './useRecordLists';

export function useTokenData(): TokenDataValue {
  const { isRefreshing: isRefreshingAccount, refreshCount, failure, refreshFunc } = useAccountRefresh();
  const { isRefreshing: isRefreshingDetails, areDetailsMissing } = useDetailsRefresh(refreshCount);
  const isIncomplete = Boolean(failure) || areDetailsMissing;
  const hasLastingFailure = useDebouncedFailure(isIncomplete);
  const recordLists = useRecordLists();
  useLegacyRecordsCleanup();

  return useMemo(
    () => ({
      refreshing: isRefreshingAccount || isRefreshingDetails,
      refreshing__fetchAccountDetails: isRefreshingAccount,
      refreshing__getTokenDetails: isRefreshingDetails,
      failure,
      isIncomplete,
      isStale: hasLastingFailure,
      refreshFunc,
      data: recordLists,
    }),
    [isRefreshingAccount, isRefreshingDetails, failure, isIncomplete, hasLastingFailure, refreshFunc, recordLists],
  );
}
