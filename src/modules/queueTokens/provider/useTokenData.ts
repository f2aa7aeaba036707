import { useMemo } from 'react';

import { useDebouncedFailure } from '@/core/reading/useDebouncedFailure';

import type { TokenDataValue } from './TokenData';
import { useAccountRefresh } from './useAccountRefresh';
import { useDetailsRefresh } from './useDetailsRefresh';
import { useRecordLists } from './useRecordLists';

export function useTokenData(): TokenDataValue {
  const { isRefreshing: refreshing__fetchAccountDetails, refreshes, failure, refreshFunc } = useAccountRefresh();
  const { isRefreshing: refreshing__getTokenDetails, lacksAny } = useDetailsRefresh(refreshes);
  const isIncomplete = Boolean(failure) || lacksAny;
  const isStale = useDebouncedFailure(isIncomplete);
  const data = useRecordLists();

  return useMemo(
    () => ({
      refreshing: refreshing__fetchAccountDetails || refreshing__getTokenDetails,
      refreshing__fetchAccountDetails,
      refreshing__getTokenDetails,
      failure,
      isIncomplete,
      isStale,
      refreshFunc,
      data,
    }),
    [refreshing__fetchAccountDetails, refreshing__getTokenDetails, failure, isIncomplete, isStale, refreshFunc, data],
  );
}
