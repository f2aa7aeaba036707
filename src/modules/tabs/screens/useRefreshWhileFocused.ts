import { useEffect, useEffectEvent } from 'react';

import { useIsFocused } from '@/core/hooks/useIsFocused';

/** The part of a data provider's value that this hook needs. */
type RefreshableData = {
  ready: boolean;
  func__Refresh(force?: boolean): void;
  func__CreateData(callback: (force: true) => void): void;
  func__StopAll(): void;
};

/** The first refresh starts when the tab has been focused for this time. */
const refreshDelayMs = 1000;

/**
 * Refreshes the data of a provider while the tab is focused. After the first refresh, the provider itself repeats the
 * refresh until `func__StopAll` is called. Returns `providerData` unchanged.
 */
export function useRefreshWhileFocused<Data extends RefreshableData>(providerData: Data): Data {
  const isFocused = useIsFocused();
  const startRefreshing = useEffectEvent(() => {
    if (providerData.ready) {
      providerData.func__Refresh();
      return;
    }
    // Force the first refresh: `func__CreateData` calls the given function with `force`.
    providerData.func__CreateData(providerData.func__Refresh);
  });
  const stopRefreshing = useEffectEvent(() => providerData.func__StopAll());
  useEffect(() => {
    if (!isFocused) return;
    const timer = setTimeout(() => startRefreshing(), refreshDelayMs);
    return () => {
      clearTimeout(timer);
      stopRefreshing();
    };
  }, [isFocused]);
  return providerData;
}
