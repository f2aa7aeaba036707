import { useEffect, useMemo } from 'react';

import { useRepeating } from '@/core/dataProvider/useRepeating';

import type { TokenDataValue } from './TokenData';
import { useAccountRefresh } from './useAccountRefresh';
import { useDetailsRefresh } from './useDetailsRefresh';
import { useRecordLists } from './useRecordLists';

export function useTokenData(): TokenDataValue {
  const { isRefreshing: refreshing__fetchAccountDetails, refreshes, failure, refreshFunc } = useAccountRefresh();
  const { isRefreshing: refreshing__getTokenDetails, lacksAny } = useDetailsRefresh(refreshes);
  const isIncomplete = Boolean(failure) || lacksAny;
  const data = useRecordLists();

  // Every list hangs on the records and on who is behind them, and most screens have no way to ask for them.
  const repeating = useRepeating();
  useEffect(() => {
    if (!isIncomplete) return;
    repeating.start(() => refreshFunc());
    return repeating.stop;
  }, [isIncomplete, repeating, refreshFunc]);

  return useMemo(
    () => ({
      refreshing: refreshing__fetchAccountDetails || refreshing__getTokenDetails,
      refreshing__fetchAccountDetails,
      refreshing__getTokenDetails,
      failure,
      isIncomplete,
      refreshFunc,
      data,
    }),
    [refreshing__fetchAccountDetails, refreshing__getTokenDetails, failure, isIncomplete, refreshFunc, data],
  );
}
