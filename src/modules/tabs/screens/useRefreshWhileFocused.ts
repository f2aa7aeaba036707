import { useEffect, useEffectEvent } from 'react';

import { useIsFocused } from '@/core/hooks/useIsFocused';

type Provided = {
  ready: boolean;
  func__Refresh(force?: boolean): void;
  func__CreateData(then: (force: true) => void): void;
  func__StopAll(): void;
};

/** Keeps a provider's list fresh for as long as the tab is in front. */
export function useRefreshWhileFocused<List extends Provided>(list: List): List {
  const isFocused = useIsFocused();
  const start = useEffectEvent(() => (list.ready ? list.func__Refresh() : list.func__CreateData(list.func__Refresh)));
  const stop = useEffectEvent(() => list.func__StopAll());
  useEffect(() => {
    if (!isFocused) return;
    const timer = setTimeout(() => start(), 1000);
    return () => {
      clearTimeout(timer);
      stop();
    };
  }, [isFocused]);
  return list;
}
