import { useEffect, useEffectEvent } from 'react';

import { useIsFocused } from '@/core/hooks/useIsFocused';

/** Data from the back end, such as the account's orders, with functions to refresh it. */
type RefreshableData = {
  /** Whether the data has been requested once. */
  ready: boolean;
  func__Refresh(force?: boolean): void;
  func__CreateData(callback: (force: true) => void): void;
  func__StopAll(): void;
};

/** The first refresh starts when the tab has been focused for this time. */
const refreshDelayMs = 1000;

/**
 * Refreshes data of `useMultiQuery`, such as the orders, while the tab is focused. `func__Refresh` also starts polling,
 * and `func__StopAll` stops it when the tab loses focus. Returns the data unchanged.
 *
 * For appointments, render `AppointmentsFetcher` instead.
 */
export function useRefreshWhileFocused<Data extends RefreshableData>(refreshableData: Data): Data {
  const isFocused = useIsFocused();
  const startRefreshing = useEffectEvent(() => {
    if (refreshableData.ready) {
      refreshableData.func__Refresh();
      return;
    }
    // Some data, such as the inbox, has to be prepared before the first refresh. `func__CreateData` does this if
    // necessary, and then calls `func__Refresh`.
    refreshableData.func__CreateData(refreshableData.func__Refresh);
  });
  const stopRefreshing = useEffectEvent(() => refreshableData.func__StopAll());
  useEffect(() => {
    if (!isFocused) return;
    const timer = setTimeout(() => startRefreshing(), refreshDelayMs);
    return () => {
      clearTimeout(timer);
      stopRefreshing();
    };
  }, [isFocused]);
  return refreshableData;
}
